/*
 * Walks through the e-card wizard against a practice server and checks the screen as well as the
 * requests. openWizard gives each test the same two contacts, signs the girl in and opens the
 * screen. The tests watch over what must last on the way, such as choices and the order of the
 * list, when answers fail or come late, and over what may hold her up.
 */
import { expect, test } from 'vitest'
import { holdBack } from '../../../../practice/testing/answers'
import { fill, openScreen, press, searchFor, sees, seesNoMore } from '../../../../practice/testing/screen'
import { allAnswered, usePractice } from '../../../../practice/testing/usePractice'

const server = usePractice()
/**
 * Searches only among the wizard's own buttons, so that a "Next" elsewhere on the page is not
 * pressed.
 */
const next = () => press('Next', document.querySelector('.wizardButtons')!)

/** The girl has a video and two contacts: Ada, whose language nobody knows, and Bea, who reads Spanish. */
async function openWizard() {
  const { customers } = server.practice.council
  // The girl is reached through a customer, so she must be taken before the customers are cleared.
  const { girl } = customers.values().next().value!
  customers.clear()
  girl.video = { url: 'https://video.example/zoe', token: '', isApproved: true }
  for (const [id, first_name, language] of [[1, 'Ada', null], [2, 'Bea', 'ES']] as const) {
    customers.set(id, { id, girl, details: { first_name, last_name: 'Lee', email: `${id}@mail.example`, language } })
  }
  await server.signInAs('girl')
  await openScreen('/send-ecard')
}

test('choices outlive a new contact, a step back and a failed send', async () => {
  await openWizard()
  await sees('Ada Lee')
  // Nobody is chosen yet, so the wizard must stay where it is.
  await next()
  await sees('Please select a contact.')
  await press('Ada Lee')
  await fill('First Name', 'Cy')
  await fill('Last Name', 'Lee')
  await fill('Email', 'cy@mail.example')
  await press('Spanish')
  // The new contact is typed but not added, so this press has to bring up the question.
  await next()
  await sees('Continue without adding the new contact?')
  await press('Cancel')
  // Only the first attempt is refused. The second must succeed with what the form still holds.
  server.practice.failNext('/webapi/api/contacts', 400, { errors: [{ message: 'Not now.' }] })
  await press('Add Contact')
  await sees('Not now.')
  await press('Add Contact')
  await sees('Cy Lee has been added to your list.')
  await sees('cy@mail.example')
  expect([...server.practice.council.customers.values()].at(-1)!.details.language).toBe('ES')
  await next()
  // In the second list this press chooses girl delivery, which makes Ada's type 'DELIVERY' in the
  // request.
  await press('Ada Lee')
  await press('Back')
  // Bea joins after a step back, and Ada's delivery choice has to survive that.
  await press('Bea Lee')
  await next()
  await next()
  await press('My favorite cookie is')
  // The field takes the product's name, while the request below carries its code 'TM'.
  await fill('My favorite cookie is', 'Trail Mints')
  // This line is filled but not switched on, so its text must be missing from the request.
  await fill('Help me reach my goal of', 'left out')
  await next()
  await sees(/girl delivery for their cookie order\. You are sending to the following people: Ada Lee .* Trail Mints\./)
  await sees(/Direct Ship\. You are sending to the following people: Bea Lee Estimado/)
  server.practice.failNext('/webapi/api/ecards', 400, { errors: [{ message: 'Try later.' }] })
  await press('Send now!')
  await sees('Try later.')
  // Unlike the refusal with 400, a 504 leaves open whether the cards went out, so she has to be
  // warned before she sends again.
  server.practice.failNext('/webapi/api/ecards', 504)
  await press('Send now!')
  await sees('your e-cards may have been sent.')
  await press('Send now!')
  await sees('Congratulations!')
  expect(server.sentBy('POST').at(-1)!.body).toEqual({
    girl_id: 10001,
    ecard: [{ contact_id: 1, type: 'DELIVERY' }, { contact_id: 2, type: 'BISCDIRECT' }],
    messages_en: [{ id: 'cookie', value: 'TM' }, { id: 'thanks', value: 'Thank you for supporting local Wrenfolds!' }],
    messages_es: [{ id: 'thanks', value: 'Gracias por apoyar a las Wrenfolds locales!' }],
    include_video_profile_url: false,
  })
  await press('Send Another e-card')
  await sees('Add Contact')
})

test('a contact that comes late takes neither another one\'s place nor a later choice', async () => {
  await openWizard()
  await press('Ada Lee')
  await fill('First Name', 'Al')
  await fill('Last Name', 'Lee')
  await fill('Email', 'al@mail.example')
  // The new contact's answer is held until she has left the first list.
  const answer = holdBack('/contacts')
  await press('Add Contact')
  await next()
  answer()
  await allAnswered()
  await press('Ada Lee')
  await next()
  await press('Back')
  // Back from the message step, Ada's box for girl delivery must still be ticked.
  expect(document.querySelector('.contactChoice [type=checkbox]:not(:disabled)')).toHaveProperty('checked', true)
  await press('Back')
  // Sorted by name, Al would stand between Ada and Bea. As he came late, he stands last.
  await sees(/Ada Lee.*Bea Lee.*Al Lee/)
})

test('an empty line holds her up only while its card shows; "Select All" covers what a search hides', async () => {
  await openWizard()
  await sees('Bea Lee')
  await searchFor('ada')
  await seesNoMore('Bea Lee')
  // The search shows Ada alone, but Bea is chosen too, and the Spanish card on the message step
  // proves it.
  await press('Select All')
  await next()
  await next()
  // Switches on the Spanish cookie line, which starts with a mere blank. It counts as empty and
  // stops her as long as Bea is among the chosen.
  await press('Mi galleta favorita es')
  await next()
  await sees('Please ensure selected fields are not empty.')
  await press('Back')
  await press('Back')
  // With both cleared and Ada chosen alone, nobody reads Spanish, so the empty line no longer
  // matters.
  await press('Deselect All')
  await press('Ada Lee')
  await press('Add a link to personal video?')
  // Three presses lead from the contacts over delivery and message to the review.
  for (let step = 1; step < 4; step++) await next()
  await sees('You are sending to the following people: Ada Lee')
  await press('Send now!')
  await press('View e-card Sent List')
  await sees('INVITATION SENT')
  expect(server.sentBy('POST').at(-1)!.body).toMatchObject({ include_video_profile_url: true })
})

test('before the season there is nothing to send', async () => {
  // A start far in the future makes the season check say no.
  server.practice.council.preferences.order_dates.marketing_starts = '2999-01-01'
  await openWizard()
  await press('Go to My Contacts')
  await sees('Export')
})
