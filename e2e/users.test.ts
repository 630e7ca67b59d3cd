/*
 * Walks through the work with user accounts: deleting, showing odd names, inviting, changing
 * rights, unlocking and mimicking. Most journeys start from the council's list of users, after
 * preparing the practice data they need. They check what the screen says and, where a change must
 * last, the practice council's own records.
 */
import { expect } from 'vitest'
import { deskJourney, journey, type Journey } from './journey'

/**
 * Signs in by itself and runs the search. Practice data that a journey changes should be changed
 * before this call, so that the list is loaded with it.
 */
async function listUsers({ page, signIn, sees, open, press }: Journey, role = '') {
  await signIn('council')
  await sees('Dashboard')
  await open('/users')
  await press('REFINE SEARCH')
  // The role is matched exactly, as a longer name that contains it would match too. Without a role
  // the filter stays untouched.
  if (role) await page.locator('.velSearchList').filter({ hasText: 'Roles' }).getByText(role, { exact: true }).click()
  await press('Apply Search Parameters')
}

deskJourney('deletes nine of ten users, tells why the tenth stays, and selects nobody unseen', async (app) => {
  const { page, press, sees } = app
  await listUsers(app)
  const boxes = page.getByRole('checkbox', { name: 'Select this row' })
  // The ten rows include the account that is signed in, which is the one that must survive.
  for (let i = 0; i < 10; i++) await boxes.nth(i).check()
  await press('Manage Selected Users...')
  await press('Delete User')
  await sees('Are you sure you want to delete the 10 selected user accounts?')
  await press('Yes')
  await sees('Denise Okafor (Silver Creek Council) could not be deleted: this is your own account. 9 users have been deleted.')
  // The list has to follow the deletion without being loaded again: a deleted user's row goes, the
  // own row stays.
  await page.getByRole('row', { name: 'Gwen Whitefeather' }).waitFor({ state: 'hidden' })
  await page.getByRole('row', { name: 'Denise Okafor' }).waitFor()

  // Ticks a row, then searches for a user who is already deleted. The ticked row is out of sight,
  // so the deletion must find nobody selected.
  await boxes.first().check()
  await page.getByPlaceholder('Search...').fill('Gwen')
  await press('Manage Selected Users...')
  await press('Delete User')
  await sees('Please select one or more users to manage.')
})

deskJourney('shows a name that holds markup as text, wherever it stands', async (app) => {
  const { page, practice, press, sees } = app
  const name = '<img src=x onerror="hit=1">'
  // The first name tries HTML and the last name the braces of a template; either would set "hit"
  // if it were run and not shown. Both are set before the list is loaded.
  Object.assign(practice.council.usersByName.get('troop')!, { firstName: name, lastName: '{{hit=1}}' })
  await listUsers(app, 'Troop')
  const row = page.getByRole('row', { name })
  await row.getByRole('button', { name: 'User Permissions' }).click()
  await sees(`Permissions of ${name} {{hit=1}}`)
  await press('Cancel')
  await row.getByRole('button', { name: 'Edit' }).click()
  expect(await page.getByRole('textbox', { name: 'First name' }).inputValue()).toBe(name)
  await press('Save')
  await sees(`${name} {{hit=1}} has been saved.`)
  await row.getByRole('button', { name: 'Delete' }).click()
  await sees(`Are you sure you want to delete the user role: ${name} {{hit=1}} - Troop 40001 - Troop Cookie Manager ?`)
  await press('No')
  // Asks about the switch as well, because each dialog puts the name into its text anew. The
  // answer "No" leaves the account active.
  await row.getByRole('checkbox', { name: 'Active' }).click()
  await sees(`deactivate the user account: ${name} {{hit=1}}?`)
  await press('No')
  // Had the image been built, its error handler would have made "hit" a property of the window.
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
})

journey('invites a volunteer, whose link opens the registration', async (app) => {
  const { page, practice, open, fill, press, sees } = app
  await listUsers(app)
  await press('Add New User')
  await page.getByLabel('User type').selectOption('Troop')
  await page.getByRole('dialog').getByLabel('Troop', { exact: true }).selectOption('Troop 40002')
  await page.getByLabel('Position').selectOption('Troop Helper')
  await fill('First name', 'Nora')
  await fill('Last name', 'Quist')
  // The first save lacks the address and is refused, while the dialog keeps what was entered; the
  // address alone completes it.
  await press('Save')
  await sees('Please enter the email address.')
  await fill('Email', 'nora.quist@mail.example')
  await press('Save')
  await sees('Nora Quist has been saved.')
  await page.getByRole('dialog').waitFor({ state: 'hidden' })

  await page.getByPlaceholder('Search...').fill('quist')
  // Here the users are list items, while the desk journeys look for table rows.
  const card = page.getByRole('listitem').filter({ hasText: 'nora.quist@mail.example' })
  await card.getByText('Not Registered').waitFor()
  await card.getByRole('checkbox', { name: 'Select this row' }).check()
  await press('Manage Selected Users...')
  await press('Retrieve Registration Link')
  await sees('Nora Quist')
  // The newest mail is the invitation. Its link starts with "#", which is cut off because open
  // takes a path: "#/registration?token=…" becomes "/registration?token=…".
  const { link } = practice.council.mail.at(-1)!
  await open(link!.slice(1))
  // The form fills in the name after it has loaded, so the value is asked for repeatedly.
  await expect.poll(() => page.getByLabel('Last Name').inputValue()).toBe('Quist')
})

deskJourney('takes a right from a volunteer, and unlocks an account', async (app) => {
  const { page, practice, press, sees } = app
  const user = practice.council.usersByName.get('troop')!
  // Locked before the list is loaded, as the button to unlock depends on it.
  user.locked = true
  await listUsers(app, 'Troop')
  const row = page.getByRole('row', { name: 'María Núñez' })
  await row.getByRole('button', { name: 'Unlock' }).click()
  await row.getByRole('button', { name: 'Unlock' }).waitFor({ state: 'hidden' })
  expect(user.locked).toBe(false)

  await row.getByRole('button', { name: 'User Permissions' }).click()
  await press('Grant all')
  // After two clicks on the group's heading, the choices in it must still be within reach.
  await page.getByRole('button', { name: 'Cookie Orders' }).dblclick()
  // One right is denied after all were granted, so the check below can tell a single change from a
  // general one.
  await page.getByRole('radiogroup', { name: 'Submit orders' }).getByLabel('Deny').check()
  // The wait begins together with the click, or a quick request could pass unseen. The pattern
  // also demands the version number in the address.
  await Promise.all([page.waitForRequest(/updateuserpermissions\?_v=\d+/), press('Save')])
  await sees('The permissions of 1 user have been saved.')
  expect(user.role!.permissions).toMatchObject({ has_permission_submit_order: 'Deny', has_permission_approve_order: 'Grant' })
})

journey('mimics a user until the session is ended, and says so all the while', async ({ page, signIn, open, press, sees, seesNoMore }) => {
  await signIn('admin')
  await sees('Admin Dashboard')
  await press('Your account')
  await press('Mimic a User')
  await page.getByRole('listitem').filter({ hasText: 'María' }).first().click()
  await press('Mimic User')
  await sees('Are you sure you want to mimic troop as Troop Cookie Manager of Troop 40001')
  await press('Yes')
  await sees('Mimicking Troop 40001')
  await open('/orders')
  // A reload drops what the page holds in memory, so the notice must come back from what outlives
  // it.
  await page.reload()
  await sees('Mimicking Troop 40001')
  await press('Your account')
  await press('End Mimicking Session')
  await sees('Admin Dashboard')
  await seesNoMore('Mimicking')
})
