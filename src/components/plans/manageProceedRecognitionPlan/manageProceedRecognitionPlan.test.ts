/*
 * Drives the manage-plans screen by its visible texts against a practice server, then compares
 * what the user sees with the changing requests that were sent. Tests alter
 * `server.practice.council` before they open the screen, because the screen takes its lists from
 * there. Failures and held answers are set up just before the step whose request they should meet.
 * The order of the requests matters as much as their number, since several changes are chains.
 */
import { beforeEach, expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { addressOpenedBy } from '@practice/testing/outputs'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { velFileUploaderService } from '@/widgets/files/velFileUploaderService'
import { manageProceedRecognitionPlanService } from './manageProceedRecognitionPlanService'

const server = usePractice()
beforeEach(() => server.signInAs('council'))

/**
 * Lists the changing requests in the order sent, without the reads; a refused or failed one counts
 * too. The shortened form looks like "PUT proceedplan/setdefault/62".
 */
const changes = () => server.changes()
  .map(({ method, path }) => `${method} ${path.replace('/webapi/api/', '')}`)
const panel = (name: string) => rowWith(name, '.velProceedPlanGrid')
const isTicked = async (name: string) => (await panel(name)).querySelector('input')!.checked

/**
 * Stops with the dialog open and only the first of its two choices made, so that each test decides
 * about the new default main plan itself.
 */
async function switchOffDefault() {
  await openScreen('/manage-plans')
  await press('Active', await panel('Classic Proceeds'))
  await press('Deactivate')
  await fill('Proceed plan', 'Older Girl Opt-Out')
}

test('a list that could not be read is no empty list: no plan can be created beside it', async () => {
  // Has to come before the screen opens and asks for the list. It spoils one request only, so Try
  // Again gets the plans.
  server.practice.failNext('/webapi/api/proceedplan/plans')
  await openScreen('/manage-plans')
  await sees('The plans could not be loaded.')
  expect((await rowWith('Create Proceed Plan', 'button')).matches(':disabled')).toBe(true)
  await press('Try Again')
  await sees('Classic Proceeds')
})

test('the plans wait for nothing that stands beside them', async () => {
  // The function that releases the answer is not kept, so the documents stay outstanding for the
  // whole test and the plans must appear without them.
  holdBack('/documents/info')
  await openScreen('/manage-plans')
  await sees('Classic Proceeds')
})

test('the export leads to the server\'s file of the plans', async () => {
  await openScreen('/manage-plans')
  // Fetches the address that the button opened, so the header and the content of the file are
  // tested along with the link.
  const file = await fetch(await addressOpenedBy('Export'))
  expect([file.headers.get('content-disposition'), await file.text()])
    .toEqual([expect.stringContaining('attachment'), expect.stringContaining('Classic Proceeds')])
})

test('the default plan is switched off only after another one and its main plan have taken over', async () => {
  await switchOffDefault()
  // One choice is still open: the new default plan also needs a default among its main plans.
  expect((await rowWith('Save', 'dialog[open] button')).matches(':disabled')).toBe(true)
  await press('Cancel')
  // The press has already changed the box in the browser, so Cancel must bring the tick back
  // although nothing was sent.
  await eventually(async () => expect(await isTicked('Classic Proceeds')).toBe(true))

  await press('Active', await panel('Classic Proceeds'))
  await press('Deactivate')
  await fill('Proceed plan', 'Older Girl Opt-Out')
  await fill('new default recognition plan', 'Patches Only')
  await press('Save')
  await sees('Successfully deactivated proceed plan.')
  // Plan 62 takes over, then its main plan 73, and only then is 61 switched off. Switched off
  // earlier, 61 would be an inactive default if a later request failed.
  expect(changes()).toEqual(['PUT proceedplan/setdefault/62', 'PUT recognitionplan/setdefault/73', 'PUT proceedplan/togglestate/61'])
  expect(await isTicked('Classic Proceeds')).toBe(false)
})

test.each([
  ['proceed plan', 'Everybody Sells', '.velProceedPlanGrid', 'PUT proceedplan/togglestate/64'],
  ['main plan', 'Camp Rewards', undefined, 'PUT recognitionplan/togglestate/72'],
])('a %s that is switched off and pressed again before its list has come stays off', async (_kind, name, selector, request) => {
  await openScreen('/manage-plans')
  const box = (await rowWith(name, selector)).querySelector('input')!
  // Set after the screen has opened, so the first lists are through and the reload that follows
  // the change is the one held back.
  const answer = holdBack('/plans')
  box.click()
  // A second press while the first is still being dealt with; the single request expected at the
  // end shows that it added none.
  box.click()
  await press('Deactivate')
  // The new list is still held back, so the empty box comes from the change itself, which flips
  // `is_active` as soon as its request succeeds.
  await eventually(() => expect(box.checked).toBe(false))
  // The address toggles and names no target state, so a request from this press would switch the
  // plan on again.
  box.click()
  await sees('Still waiting for your last change...')
  answer()
  await sees('Successfully deactivated')
  expect([box.checked, changes()]).toEqual([false, [request]])
})

test('a plan whose main plan is being switched on waits for that', async () => {
  const { proceedPlans, recognitionPlans } = server.practice.council
  // Leaves plan 63 with main plan 74 but without an active one.
  proceedPlans.get(63)!.active = recognitionPlans.get(74)!.active = false
  await openScreen('/manage-plans')
  // Keeps the request for main plan 74 open, so that the press on plan 63 falls into the wait.
  const answer = holdBack('togglestate')
  await press('Active', await rowWith('Rewards by Level', '.gridRow'))
  ;(await panel('Proceeds by Level')).querySelector('input')!.click()
  await sees('Still waiting for your last change...')
  answer()
  await sees('Successfully activated Recognition plan.')
  // With 74 active by now, plan 63 lacks nothing: no dialog asks for a main plan, and one request
  // is enough.
  await press('Active', await panel('Proceeds by Level'))
  await sees('Successfully activated proceed plan.')
  expect(changes()).toEqual(['PUT recognitionplan/togglestate/74', 'PUT proceedplan/togglestate/63'])
})

test('a chain ends at its failed link, says so, and shows what the server holds', async () => {
  // Strikes the second of the three requests of the chain.
  server.practice.failNext('/webapi/api/recognitionplan/setdefault/73')
  await switchOffDefault()
  await fill('new default recognition plan', 'Patches Only')
  await press('Save')
  await sees('An error occurred could not deactivate proceed plan.')
  // The two are the new default 62 and the failed 73; the request that would switch off 61 is not
  // sent.
  expect(changes()).toHaveLength(2)
  expect(await isTicked('Classic Proceeds')).toBe(true)
  // The step that succeeded is not taken back: the other plan is the default now, while Classic
  // Proceeds is still active.
  expect((await panel('Older Girl Opt-Out')).querySelector('dl')!.textContent).toContain('Default:Yes')
})

test.each([
  ['ranges/levels', 'Edit Plan', /^#\/proceed-plan\/63$/],
  ['recognition plans', 'Add Plan', /^#\/recognition-plan/],
])('a plan without %s stays off, and "%s" leads to what it lacks', async (lack, offer, editor) => {
  const { proceedPlans, recognitionPlans } = server.practice.council
  // `Object.assign` ignores the `false` that the second case passes, so only the first case loses
  // its rows. Both lose main plan 74, yet the first is asked for ranges, because rows are checked
  // before main plans.
  Object.assign(proceedPlans.get(63)!, { active: false }, offer === 'Edit Plan' && { rows: [] })
  recognitionPlans.delete(74)
  await openScreen('/manage-plans')
  await press('Active', await panel('Proceeds by Level'))
  await sees(`Please add ${lack} to your proceed plan`)
  await press(offer)
  await eventually(() => expect(window.location.hash).toMatch(editor))
  // Going to the editor ends the activation; the plan has to be switched on anew afterwards.
  expect(changes()).toEqual([])
})

test('a troop\'s recognition plan is begun from its tab, with the metrics of its type', async () => {
  await openScreen('/manage-plans')
  await press('Troop & Early Plans')
  await press('Create Troop Recognition Plan')
  // Query values are text, hence '3' and not 3.
  await eventually(() => expect(server.sentTo('planbasis')).toMatchObject([{ query: { planTypeId: '3' } }]))
})

test('a plan becomes active together with one of its main plans', async () => {
  const { proceedPlans, recognitionPlans } = server.practice.council
  proceedPlans.get(63)!.active = recognitionPlans.get(74)!.active = false
  await openScreen('/manage-plans')
  await press('Active', await panel('Proceeds by Level'))
  await fill('Recognition plan', 'Rewards by Level')
  await press('Save')
  await sees('Successfully activated proceed plan.')
  // The proceed plan goes first and the chosen main plan second, each by its own toggle.
  expect(changes()).toEqual(['PUT proceedplan/togglestate/63', 'PUT recognitionplan/togglestate/74'])
})

test('a deletion that is refused in the answer\'s body is no success; a plan that nobody uses goes', async () => {
  // An order under main plan 74 is what makes the server refuse to delete plan 63.
  server.practice.council.recognitionPlans.get(74)!.orderedBy.add(1007)
  await openScreen('/manage-plans')
  await press('Delete Proceeds by Level')
  await sees('Delete Proceed Plan')
  await press('Delete')
  // A second question, asked because main plans would be deleted along with this plan. Early
  // Payers below has none and is asked once.
  await press('Delete Plan')
  await sees('Recognitions have been ordered under Proceeds by Level.')
  await seesNoMore('Successfully deleted')

  await press('Delete Early Payers')
  await sees('Delete Proceed Plan')
  await press('Delete')
  await sees('Successfully deleted')
  await seesNoMore('Early Payers')
  // The refused deletion is in the list as well, since it was sent and only its answer said no.
  expect(changes()).toEqual(['DELETE proceedplan/63', 'DELETE proceedplan/65'])
})

test('the default main plan hands on its place before it is deleted, and stays while it is alone', async () => {
  const { recognitionPlans } = server.practice.council
  // Without orders the server lets main plan 71 go, so the test is about the handing on alone.
  recognitionPlans.get(71)!.orderedBy.clear()
  await openScreen('/manage-plans')
  await press('Delete', await rowWith('Trail Rewards'))
  await sees('Delete Recognition Plan')
  await press('Delete')
  await fill('Recognition plan', 'Camp Rewards')
  await press('Save')
  await sees('Successfully deleted recognition plan.')

  await press('Delete', await rowWith('Camp Rewards'))
  await sees('Delete Recognition Plan')
  await press('Delete')
  await sees('please create a new default Main recognition plan')
  // Main plan 72 becomes the default before 71 is deleted. The second attempt sends nothing,
  // because 72 is then the default and has no other main plan beside it.
  expect(changes()).toEqual(['PUT recognitionplan/setdefault/72', 'DELETE recognitionplan/71'])
})

test('the second tab switches its plans, and keeps to one early plan', async () => {
  await openScreen('/manage-plans')
  await press('Troop & Early Plans')
  await press('Active', await rowWith('All Hands'))
  await sees('Successfully activated Recognition plan.')
  await press('Create Early Recognition Plan')
  // The practice council already has an early plan, and the limit is one.
  await sees('You have reached your maximum early recognition plans.')
})

test('of the removals of an insert, only the failed one is sent again', async () => {
  const upload = async (name: string) => (await velFileUploaderService.postFileUpload({ content: 'data:;base64,QQ==', type: '', name })).id
  const ids = [await upload('Old.pdf'), await upload('Older.pdf')]
  // Uploads and links through the services, so the dialog opens with two stored files.
  await manageProceedRecognitionPlanService.linkUploadedDocument({ document_ids: ids, record_type_id: 2, record_id: 1 })
  // Empties the log of the requests made by the preparation, so that `changes()` begins with the
  // first Save.
  server.requests.length = 0
  server.practice.failNext(`/webapi/api/documents/${ids[0]}`)
  await openScreen('/manage-plans')
  await press('Upload Recognition Plan Insert PDF')
  await press('Remove Old.pdf')
  await press('Remove Older.pdf')
  await press('Save')
  await sees('An error has occurred.')
  await press('Save')
  await sees('Successfully deleted document')
  // The first Save sends both deletions and the first fails; the second Save repeats only that
  // one, as the other id has left the trash.
  expect(changes()).toEqual([ids[0], ids[1], ids[0]].map(id => `DELETE documents/${id}`))
})
