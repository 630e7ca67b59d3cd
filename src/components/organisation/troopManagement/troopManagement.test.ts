/*
 * Runs the troop screens against a practice server and checks both what the user sees and what is
 * sent. A test usually changes the server's data or its next answer first, then signs in with a
 * role, opens a screen and works it by its visible texts. The order matters, since the screen
 * reads its data as it opens. The bodies of the PUT requests show what a save has really passed
 * on.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { base64Json } from '@/services/tools/base64Json'
import { troopService } from './troopService'

/**
 * Months count from 0, so this is March 10, 2027, the month in which the booth test picks its
 * days.
 */
const server = usePractice({ now: new Date(2027, 2, 10) })
/**
 * Finds the group around a named field, so that a 'No' can be pressed for one question among
 * several.
 */
const groupOf = (name: string) => document.querySelector(`[name=${name}]`)!.closest('.velGroup')!
const puts = () => server.sentBy('PUT').map(({ body }) => body)

test('only an unused troop can be deleted, and a refusal is told', async () => {
  const { troops } = server.practice.council
  // A copy of troop 1001 under its own id and number, but without girls, which makes it the one
  // that may be deleted.
  troops.set(2000, { ...troops.get(1001)!, id: 2000, number: '123', girls: [] })
  await server.signInAs('council')
  await openScreen('/troops')
  expect([await iconsOf('123'), await iconsOf('40002')]).toEqual([['Edit', 'Delete'], ['Edit', 'Girls']])
  // The refusal comes with HTTP status 200 and shows only in the body's StatusCode, so a check of
  // the HTTP status alone would miss it.
  server.practice.failNext('/ported/troop/delete', 200, { StatusCode: 2, Message: 'It has a booth.' })
  await pressInRow('123', 'Delete')
  await sees('Are you sure you want to delete the troop: 123 ?')
  await press('Yes')
  await sees('It has a booth.')
  await pressInRow('40002', 'Girls')
  await sees('(12 items)')
  expect(window.location.hash).toBe('#/troopgirls?troop=40002')
})

test('a service unit adds and switches no troops, and is not held up by what it may not change', async () => {
  const alternate = { firstName: 'Kim', lastName: 'Fox', email: 'kim@mail.example', phone: '' }
  Object.assign(server.practice.council.troops.get(1002)!, { number: '40002b', file: { alternate } })
  await server.signInAs('serviceunit')
  await openScreen('/troops')
  await sees('40002b')
  await seesNoMore(/Add New Troop|Active/)
  await pressInRow('40002b', 'Edit')
  await sees(/Warning for funds owing\?/)
  expect(document.querySelector<HTMLInputElement>('[name=owingWarningRadioGroup]')!.disabled).toBe(true)
  // The two contacts have the same button, so each press is told in which contact to look.
  const [primary, other] = document.querySelectorAll('.velTroopContact')
  await fill('Expected Number', '1200')
  await press('Create User Account', primary)
  await press('Save')
  await sees('Please correct the following errors: At most 999 girls')
  await fill('Expected Number', '14')
  // A second press takes back the primary contact's account, which is why mail goes to the
  // alternate alone.
  await press('Create User Account', primary)
  await press('Create User Account', other)
  await press('No', groupOf('shareDirectShipLink'))
  await press('Save')
  await seesNoMore('Update Troop')
  expect(server.practice.council.mail.map(({ to }) => to)).toEqual(['kim@mail.example'])
  // The refused save with 1200 girls was sent too, so there are two bodies. The test never touches
  // the plans: their ids show that what the user may not change still goes back.
  expect(puts()).toMatchObject([{ create_primary_contact: true }, {
    id: 1002,
    proceedplan_id: 61,
    main_recognitionplan_id: 71,
    early_recognitionplan_id: 75,
    share_directship_link_with_wfna: false,
  }])
})

test('the way to a troop\'s girls and its deletion each have a right of their own', async () => {
  // Two rights, each without and with girls, make four rows. 'Delete' needs the right to the troop
  // and no girls, so only the first row has it; 'Girls' needs the other right and girls, so only
  // the last has it.
  const troops = ['can_manage_troop', 'can_manage_girls'].flatMap(right =>
    [false, true].map(has_girls => ({ troopdesc: `${right} ${has_girls}`, has_girls, has_transactions: false, action: { [right]: true } })))
  await server.signInAs('council')
  // With status 200 `failNext` fails nothing here, but puts these rows in place of the server's
  // own list.
  server.practice.failNext('/webapi/api/troops', 200, troops.map((troop, id) => ({ ...troop, id })))
  await openScreen('/troops')
  expect(await Promise.all(troops.map(troop => iconsOf(troop.troopdesc))))
    .toEqual([['Edit', 'Delete'], ['Edit'], ['Edit'], ['Edit', 'Girls']])
})

test.each([true, false])('bank details that show can be typed in with their right: %s', async (can_edit_bank_info) => {
  const action = { can_edit: true, show_banking_info: true, can_edit_bank_info }
  // Only the rights are replaced; the rest of the troop is as the server sent it.
  rewriteAnswers('troops/current', text => JSON.stringify({ ...JSON.parse(text), action }))
  await server.signInAs('troop')
  await openScreen('/troop/info')
  await sees('Bank Routing')
  const fields = [...document.querySelectorAll('input')].filter(input => input.labels?.[0]?.textContent.includes('Bank'))
  // Both fields must be there in either case. Without the right they are read-only, not gone.
  expect(fields.map(field => !field.readOnly)).toEqual([can_edit_bank_info, can_edit_bank_info])
})

test('stored phones go back as the digits that show', async () => {
  await server.signInAs('council')
  const troop = await troopService.getTroop(1002)
  // Three cases in one: punctuation is dropped, null stays null, and the 1 before a number of ten
  // digits goes too, so '1 (406) 555-0143' is sent as '4065550143'.
  troop.primary_contact.phone = { work: '406.555.0142', fax: null, mobile: '1 (406) 555-0143' }
  await troopService.saveTroop(troop)
  expect(puts().at(-1)).toMatchObject({ primary_contact: { phone: { work: '4065550142', fax: null, mobile: '4065550143' } } })
})

test('a new troop says what it lacks, and sends nothing', async () => {
  await server.signInAs('council')
  await openScreen('/troops')
  await press('Add New Troop')
  await fill('Troop Number', '12a')
  // Two digits are too few for a zip, and the letter in '12a' spoils the troop number, so both
  // wrong and absent entries are reported together.
  await fill('Zip', '12')
  await press('Save')
  await sees('Primary Contact Zip is invalid.')
  await sees('Troop Number is invalid. Troop Level is required Service Unit is required. Primary Contact First Name is required.')
  expect(server.changes()).toEqual([])
})

test('a volunteer sets the days of the virtual booth, invites her alternate, and prints the link', async () => {
  // Goes from the label to its field by `htmlFor`, clicks that to open the calendar, and presses
  // the day by its text.
  const pickDay = async (label: string, day: string) => {
    const { htmlFor } = [...document.querySelectorAll('label')].find(({ textContent }) => textContent!.includes(label))!
    document.getElementById(htmlFor)!.click()
    await press(day)
  }
  // Only Date is faked. Timers keep running, as the helpers that wait for the screen may need
  // them.
  vi.useFakeTimers({ now: new Date(2027, 2, 10), toFake: ['Date'] })
  onTestFinished(() => { vi.useRealTimers() })
  await server.signInAs('troop')
  await openScreen('/troop/info')
  await press('Create User Account')
  const email = document.querySelector<HTMLInputElement>('[name=alternateContactEmail]')!
  email.value = 'kim@mail.example'
  // Setting `value` from a script fires no event, so the form would not notice the address without
  // this.
  email.dispatchEvent(new Event('input'))
  await fill('Bank Account', '70001234')
  await fill('Bank Routing', '092900001')
  await pickDay('Begin accepting sales', 'March 15,')
  // With a start but no end, the save stops at the warning. The single body expected below proves
  // that nothing was sent here.
  await press('Update Information')
  await sees('Please select both Start Date and End Date')
  await pickDay('End accepting sales', 'March 20,')
  await press('No', groupOf('allowDelivery'))
  await press('Update Information')
  await sees('Are you sure')
  await press('Yes')
  await sees('Troop Information updated successfully.')
  // The start is written in local time without an offset. The end is compared as an instant made
  // from local midnight, so the test holds in any time zone.
  expect(puts()).toMatchObject([{
    create_alternate_contact: true,
    virtual_booth_start: '2027-03-15T00:00:00',
    virtualBoothEndDate: new Date(2027, 2, 20).toISOString(),
  }])
  expect(server.practice.council.mail.at(-1)!.to).toBe('kim@mail.example')
  expect(server.practice.council.troops.get(1001)!.virtualBooth).toEqual({ start: '2027-03-15', end: '2027-03-20', delivers: false })
  expect(server.practice.council.troopAccounts.get(1001)).toEqual({ account: '70001234', routing: '092900001' })

  const replace = vi.fn()
  vi.spyOn(window, 'open').mockReturnValue({ location: { replace } } as unknown as Window)
  // The second link is that of the virtual booth, hence LinkType 2 in the decoded details.
  await press('Print handout', [...document.querySelectorAll('.troopLink')][1])
  await eventually(() => expect(replace).toHaveBeenCalled())
  const [place, query] = String(replace.mock.calls[0]![0]).split('?')
  expect(place).toContain('#/shareableLinkHandout/troop')
  expect(base64Json.decode(new URLSearchParams(query).get('details')!))
    .toMatchObject({ LinkType: 2, ShortUrl: expect.stringContaining('/virtual-booth-landing/1001') })
})

test('a saved second contact keeps her name with a new address, and her account is created once', async () => {
  // The leader of another troop is someone the server already knows, so her address brings her
  // name and phone into the contact.
  const known = server.practice.council.troops.get(1002)!.leader!
  await server.signInAs('troop')
  await openScreen('/troop/info')
  await press('Create User Account')
  const save = async (address: string) => {
    const email = document.querySelector<HTMLInputElement>('[name=alternateContactEmail]')!
    email.value = address
    // Leaving the field starts the lookup, and the save waits until it has been answered.
    for (const event of ['input', 'blur']) email.dispatchEvent(new Event(event))
    await allAnswered()
    // Counted just before the press, so one more body means that this very save has gone out.
    const { length } = puts()
    await press('Update Information')
    await press('Yes')
    await eventually(() => expect(puts()).toHaveLength(length + 1))
    await allAnswered()
  }
  await save(known.email)
  await save('new@mail.example')
  const contact = { last_name: known.lastName, phone: expect.objectContaining({ mobile: expect.stringMatching(/\d{10}/) }) }
  // The second address is new, yet name and phone stay. `create_account` is false by then because
  // the first save has reset it in the draft.
  expect(puts()).toMatchObject([
    { alternate_contact: { ...contact, create_account: true } },
    { alternate_contact: { ...contact, email: 'new@mail.example', create_account: false } },
  ])
})

test('whoever is known by a contact\'s new address is saved with it, also when Save is pressed straight from there', async () => {
  const known = server.practice.council.troops.get(1002)!.leader!
  await server.signInAs('council')
  await openScreen('/troops')
  await pressInRow('40003', 'Edit')
  await sees('Primary Contact')
  const email = document.querySelector<HTMLInputElement>('[name=primaryContactEmail]')!
  email.value = known.email
  // No blur is sent here, unlike in the test above, so the lookup is still to be done when Save is
  // pressed. Without the wait in `send`, the contact would go out with the old name.
  email.dispatchEvent(new Event('input'))
  await press('Save')
  await seesNoMore('Update Troop')
  expect(puts()).toMatchObject([{ primary_contact: { email: known.email, first_name: known.firstName, last_name: known.lastName } }])
})

test('what is typed while a save waits for a contact stays, also when it is half done', async () => {
  await server.signInAs('troop')
  await openScreen('/troop/info')
  await sees('Alternate Contact')
  const type = (name: string, text: string) => {
    const field = document.querySelector<HTMLInputElement>(`[name="${name}"]`)!
    field.value = text
    field.dispatchEvent(new Event('input'))
    return field
  }
  type('alternateContactEmail', server.practice.council.troops.get(1002)!.leader!.email)
  // Holds the answer about the contact until `answer` is called, which keeps the save waiting
  // between its confirmation and its request.
  const answer = holdBack('troops/contact')
  await press('Update Information')
  await press('Yes')
  // Three digits are an unfinished zip. The form was checked before they were typed, so they don't
  // stop the save, and they must still stand in the field afterwards.
  const zip = type('alternateContact.zip', '591')
  answer()
  await sees('Troop Information updated successfully.')
  expect([puts().length, zip.value]).toEqual([1, '591'])
})

test('states that could not be read are not an empty list', async () => {
  await server.signInAs('troop')
  // Only the next request for the states fails, so 'Try Again' gets the real list.
  server.practice.failNext('/webapi/api/me/states')
  await openScreen('/troop/info')
  await sees('The states could not be loaded.')
  await press('Try Again')
  await eventually(() => expect(document.querySelector('select[name=state]')!.textContent).toContain('Montana'))
  await seesNoMore('The states could not be loaded.')
})
