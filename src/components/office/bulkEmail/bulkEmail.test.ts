/*
 * Plays the writing, saving and sending of bulk emails through the screen, with the practice
 * server behind it. Most checks look at the last request to /save: its query carries the group and
 * the options, its body the texts and the chosen organisations. The rest cover lost answers and
 * the limits of a role.
 */
import { expect, test, vi } from 'vitest'
import { loseAnswer } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { sessionService } from '@/services/session/sessionService'

// The editor needs a real browser; without it the text area serves.
vi.mock('@/widgets/richText/richTextBox')

const server = usePractice()

function lastPost() {
  // Takes the latest post, and fails here if nothing has been sent yet.
  const { query, body } = server.sentTo('/save').at(-1)!
  return { query, body: Object.fromEntries(body as URLSearchParams) }
}

async function open() {
  await server.signInAs('council')
  await openScreen('/bulkmail')
}

test('a mail to troops is checked, and goes only to those that are still offered', async () => {
  await open()
  await press('Add New Email')
  await press('Save')
  // All faults are told at once. Without a group the check of the recipients stops there, so
  // nothing is said about organisations or users.
  await sees('Select Group to email Enter an email Subject Enter an email Message')
  // The groups load in the background after the form is set up, so a group can be picked only once
  // its name is there.
  await sees('Cupboards')
  await fill('Group', 'Troops')
  const steps = [
    'Districts', 'North Fork', 'South Prairie',
    'Service Units', 'Cedar Ridge', 'Prairie Rose',
    'Troops', 'Troop 40002', 'Troop 40013',
  ]
  // The order matters: service units are asked for by the chosen districts, and troops by both.
  for (const name of steps) await press(name)
  // A second press takes South Prairie back. The lists below follow, and Troop 40013 is no longer
  // offered, so only 1002 is left in the post.
  await press('Districts')
  await press('South Prairie')
  await sees(/Troop 40002 No longer chosen: Troop 40013/)
  // She looks into another group, and finds all as she has left it.
  await fill('Group', 'Districts')
  // Each group has lists of its own, so nothing is chosen here yet.
  expect(document.querySelector('.tag')).toBeNull()
  await fill('Group', 'Troops')
  await fill('Subject', 'Ice')
  await fill('Message', 'Take care')
  await press('Save')
  await sees('The email has been saved.')
  expect(lastPost()).toEqual({
    query: { id: '0', opt: '3', userOptions: '0', active: 'false' },
    body: { Subject: 'Ice', Body: 'Take care', districts: '11', serviceUnits: '101', troops: '1002' },
  })
  // Saving posts active as false, and no mail may have gone out.
  expect(server.practice.council.mail).toEqual([])
})

test('a mail to a cupboard can go to all users below it', async () => {
  await open()
  await press('Add New Email')
  await sees('Cupboards')
  await fill('Group', 'Cupboards')
  await press('Cupboards')
  await press('North Fork Library')
  await fill('Users', 'And All Users Below')
  await fill('Subject', 'Keys')
  await fill('Message', 'Under the mat')
  await press('Send')
  await sees('Bulk Email Queued for Processing')
  // "And All Users Below" travels as 1. The mail to troops above had 0, because that group has no
  // such box.
  expect(lastPost()).toMatchObject({ query: { opt: '5', userOptions: '1', active: 'true' }, body: { cupboards: '503' } })
})

// The first post arrives although its answer doesn't. The next press looks for the mail on the
// server, and the user confirms that it is hers. From then on send() answers with success by
// itself.
test('a new mail whose answer got lost is looked for before it goes out again', async () => {
  await open()
  await press('Add New Email')
  await sees('Cupboards')
  await fill('Group', 'Council')
  await fill('Users', 'Only')
  await fill('Subject', 'Ice')
  await fill('Message', 'Take care')
  loseAnswer('/ported/bulkemail/save')
  await press('Send')
  await sees('may have been saved')
  await press('Send')
  await sees('"Ice" (sent')
  await press('Yes, This One')
  await sees('Bulk Email Queued for Processing')
  // Still one post: the second press has sent nothing.
  expect(server.sentTo('/save')).toHaveLength(1)
})

// An existing draft is no new mail, so it skips the search for an earlier copy, and the second
// press posts again at once.
test('a draft is sent without recipients of its own, and a failed post says so', async () => {
  await open()
  await press('Edit')
  server.practice.failNext('/ported/bulkemail/save', 0)
  await press('Send')
  await sees('may have been saved')
  await press('Send')
  await sees('Bulk Email Queued for Processing')
  // The group and the user option are left out for a draft; only its id and the wish to send
  // remain.
  expect(lastPost().query).toEqual({ id: '402', active: 'true' })
})

test('a delivery agent can write only to the chosen users themselves', async () => {
  await open()
  const me = await sessionService.getMeInfo()
  // Only the role is replaced in the real answer. This must happen before the form opens, as the
  // role is read while it is set up.
  vi.spyOn(sessionService, 'getMeInfo').mockResolvedValue({ ...me, role: { ...me.role!, role: 'Delivery Agent' } })
  await press('Add New Email')
  await sees('Cupboards')
  await fill('Group', 'Council')
  // The options are cut down to the first one, "Only", for this role.
  await sees('Select Users Only')
  await seesNoMore('And All Users Below')
  vi.restoreAllMocks()
})
