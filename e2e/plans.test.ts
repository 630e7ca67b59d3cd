/*
 * Changes proceed and recognition plans through the newer screen and the older editors, then
 * compares the server's records. The journeys build on plans that are there from the start, which
 * they address by fixed ids such as 61, 62 and 72, while a plan made on the way is found as the
 * last of its map. A message on the screen is awaited before a record is read, because only then
 * has the server answered.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { activeBox, makePlans } from './steps/planSteps'

deskJourney('makes a proceed plan with its main plan, which takes over from the default', async (office) => {
  const { signIn, press, sees, page, practice } = office
  const dialog = page.getByRole('dialog')
  const inDialog = (name: string) => dialog.getByRole('button', { name, exact: true }).click()

  await signIn('council')
  await page.locator('.velHeader').waitFor()
  // Only upper bounds are given. Each row begins a cent above the one before: 99.99 makes the next
  // low 100, and 199.99 makes it 200, as the check of `rows` below expects.
  await makePlans(office, {
    proceeds: { name: 'Spring Proceeds', upTo: [['99.99', '0.7'], ['199.99', '0.85'], ['5000', '1']] },
    rewards: { name: 'Spring Rewards', upTo: [['99', 'Water Bottle']] },
  })
  await press('Edit Spring Proceeds')
  await page.getByLabel('Default Plan for Import Troop Data').check()
  await press('Save')
  // Saving a default plan opens a dialog that asks for the recognition plan to go with it; the
  // plan counts as saved only after the dialog's own Save.
  await dialog.getByRole('combobox').selectOption('Spring Rewards')
  await inDialog('Save')
  await sees('You have successfully saved your Proceed Plan')

  await press('Manage Plans')
  await activeBox(page, 'Classic Proceeds').click()
  await inDialog('Deactivate')
  await sees('Successfully deactivated proceed plan.')
  const { proceedPlans, recognitionPlans } = practice.council
  // The former default must have lost both marks, or there would be two defaults.
  expect(proceedPlans.get(61)).toMatchObject({ active: false, isDefault: false })
  expect([...proceedPlans.values()].at(-1)).toMatchObject({
    active: true,
    isDefault: true,
    rows: [{ low: 1, high: 99.99, proceed: 0.7 }, { low: 100, high: 199.99, proceed: 0.85 }, { low: 200, high: 5000, proceed: 1 }],
  })
  expect([...recognitionPlans.values()].at(-1)).toMatchObject({ active: true, isDefault: true, rows: [{ groups: [[503]] }] })
})

journey('uploads the council\'s insert and replaces it', async ({ signIn, open, press, sees, page, practice }) => {
  const inserts = () => [...practice.council.documents.values()].filter(({ record }) => record?.type === 2).map(({ name }) => name)
  async function upload(name: string) {
    await page.getByLabel('Upload files').setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
    await sees(name)
    await press('Save')
    await sees('Successfully uploaded recognition plan')
    // The whole list is compared, so a second upload that added to the first instead of replacing
    // it would fail here.
    expect(inserts()).toEqual([name])
  }

  await signIn('council')
  await page.locator('.velHeader').waitFor()
  await open('/manage-plans')
  await press('Upload Recognition Plan Insert PDF')
  await upload('Rewards.PDF')
  await press('Upload Recognition Plan Insert PDF')
  // The old insert has to go from the form before another can be chosen.
  await press('Remove Rewards.PDF')
  await upload('Rewards, corrected.pdf')
})

deskJourney('changes a plan in each of the older editors', async ({ signIn, open, press, sees, page, practice }) => {
  const dialog = page.getByRole('dialog')
  const edit = (name: string) => page.getByRole('row', { name }).getByRole('button', { name: 'Edit' }).click()
  const saveRow = () => dialog.getByRole('button', { name: 'Save' }).click()

  await signIn('council')
  await page.locator('.velHeader').waitFor()
  await open('/proceedplans')
  await edit('Older Girl Opt-Out')
  await edit('0.95')
  await dialog.getByLabel('Proceed').clear()
  // Typed key by key, because the field sets the decimal point itself and takes no fourth digit:
  // 1059 ends as 1.05.
  await dialog.getByLabel('Proceed').pressSequentially('1059')
  await saveRow()
  await sees('1.05')
  // The dialog's Save changed only the row; this one sends the plan.
  await press('Save')
  await sees('Manage Proceed Plans')
  expect(practice.council.proceedPlans.get(62)!.rows.map(row => row.proceed)).toEqual([1.05, 1.1])

  await open('/recognitionplans')
  await edit('Camp Rewards')
  await edit('Camp Lantern Or Day Pack')
  await dialog.getByRole('listbox').selectOption(['Trail Journal', 'Plush Wren'])
  await press('Put the picked items in')
  await dialog.getByLabel('Day Pack').check()
  await press('Take the selected item out')
  await saveRow()
  await sees('Camp Lantern Or Trail Journal Or Plush Wren')
  await press('Save')
  await sees('Manage Recognition Plans')
  // Three choices of one item each. The kept item stays in front, and the two put in follow in the
  // order of the list.
  expect(practice.council.recognitionPlans.get(72)!.rows[1]!.groups).toEqual([[506], [501], [505]])
})
