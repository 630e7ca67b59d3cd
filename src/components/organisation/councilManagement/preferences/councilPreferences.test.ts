/*
 * Tests the preferences in two ways. The rules between dates run on a DateChain with plain objects
 * as boxes, which shows both the dates and the bounds that follow from a series of changes. The
 * rest opens the real screen against the practice server and looks at what is hidden, emptied,
 * restored, posted and kept in the session. There a save takes two steps, the button and then the
 * question.
 */
import { expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { DateChain } from './DateChain'

const server = usePractice()

/** What boxes that only remember hold, with their bounds, after these changes by the user. */
function afterChanges(changes: Record<string, string>[], stored: Record<string, string> = {}) {
  // A copy, since several cases start from the same stored dates.
  const held = { ...stored }
  const get = (id: string) => ({
    get value() { return held[id] ?? '' },
    // Setting a date tells the chain, also when the chain itself sets it, so a date that was moved
    // passes on its own bounds.
    set value(day) {
      held[id] = day
      chain.changed(id, day)
    },
  })
  // Bounds are kept beside the dates under keys such as "SalesSeasonEndTroop min", so one object
  // can be compared for both.
  const chain: DateChain = new DateChain({ get }, (id, end, day) => { held[`${id} ${end}`] = day })
  for (const [id, day] of changes.flatMap(Object.entries)) get(id).value = day
  return held
}

// The higher levels follow the troop by 2, 4 and 6 days, and the cupboard by 6: 2026-12-30 gives
// 2027-01-01 for the service unit and 2027-01-05 for council and cupboard. An early troop date of
// 2027-02-04 puts the council at 2027-02-10, so the main orders begin on 2027-02-11 at the
// earliest. The last case crosses a leap day.
test.each<[Record<string, string>[], object]>([
  [[{ InitialOrderDuebyTroop: '2026-12-30' }], {
    'InitialOrderDuebyServiceUnit': '2027-01-01', 'InitialOrderDuebyCouncil': '2027-01-05', 'InitialOrderDuebyCupboard': '2027-01-05',
    'SalesSeasonEndTroop min': '2026-12-30', 'SalesSeasonEndDistrict min': '2027-01-03',
  }],
  [[{ SalesSeasonEndTroop: '2027-05-01' }], {
    'SalesSeasonEndCouncil': '2027-05-07', 'OnlineMarketingEnd max': '2027-05-01', 'InitialOrderDuebyCupboard max': '2027-05-07',
  }],
  [[{ EndEarlyRecognitionOrderbyTroop: '2027-02-04' }], { 'BeginRecognitionOrder min': '2027-02-11' }],
  [
    [{ BeginRecognitionOrder: '2028-03-01' }],
    { 'BeginEarlyRecognition max': '2028-02-29', 'EndRecognitionOrderbyTroop min': '2028-03-01' },
  ],
])('the dates after %j', (changes, expected) => {
  expect(afterChanges(changes)).toMatchObject(expected)
})

/**
 * The service unit is stored three days after the troop, not two, so a restored date can be told
 * from a computed one.
 */
const dueDates = { InitialOrderDuebyTroop: '2027-03-01', InitialOrderDuebyServiceUnit: '2027-03-04', InitialOrderDuebyDistrict: '' }

// Back at 2027-03-01 the service unit must be the stored 2027-03-04, not a computed 2027-03-03.
// Emptying the troop's date leaves the others where 2027-03-12 put them, at 2027-03-14 and
// 2027-03-16. Only where the troop's date was empty to begin with does emptying it clear them
// again.
test.each([
  ['back at its first date', dueDates, ['2027-03-12', '2027-03-01'], '2027-03-04', ''],
  ['half typed on its way back', dueDates, ['2027-03-12', '2027-01-01', '2027-01-12', '2027-03-01'], '2027-03-04', ''],
  ['emptied', dueDates, ['2027-03-12', ''], '2027-03-14', '2027-03-16'],
  ['emptied as it was', {}, ['2027-03-12', ''], '', ''],
])('the higher levels, when a troop\'s date was changed and is %s', (_, stored, days, serviceUnit, district) => {
  expect(afterChanges(days.map(InitialOrderDuebyTroop => ({ InitialOrderDuebyTroop })), stored))
    .toMatchObject({ InitialOrderDuebyServiceUnit: serviceUnit, InitialOrderDuebyDistrict: district })
})

test('a date that was set by hand outlives a slip at the troop\'s', () => {
  const [before, slip] = [{ InitialOrderDuebyTroop: '2027-03-12' }, { InitialOrderDuebyTroop: '2027-03-21' }]
  const byHand = { InitialOrderDuebyServiceUnit: '2027-03-13' }
  // Returning to 2027-03-12 brings back the 2027-03-13 set by hand, where computing anew would
  // give 2027-03-14.
  expect(afterChanges([before, byHand, slip, before], dueDates)).toMatchObject({ ...byHand, InitialOrderDuebyDistrict: '2027-03-16' })
  // Going back to the stored troop date doesn't undo a date set by hand either.
  expect(afterChanges([slip, byHand, { InitialOrderDuebyTroop: '2027-03-01' }], dueDates)).toMatchObject(byHand)
})

async function openPreferences() {
  await server.signInAs('council')
  await openScreen('/council/preference')
  await sees('Troop Early Order Due')
}

async function save() {
  await press('Save')
  await sees('Are you sure')
  await press('Yes')
}

/**
 * Takes the first POST that the server noted, so it is of use only after a save.
 */
const posted = () => server.requests.find(({ method }) => method === 'POST')!.body as URLSearchParams
const choose = (name: string, value: string) => document.querySelector<HTMLElement>(`[name=${name}Editor][value="${value}"]`)!.click()

test('switches hide and empty what hangs on them, what is locked can\'t be changed, and the idle time outlives a save', async () => {
  // Must come before the page is opened. The odd spellings "TRUE" and "true" check that flags are
  // read whatever their case.
  rewriteAnswers('councilpreferences/index', page => page
    .replace('id="UOM_OrdersLocked" value="False"', 'id="UOM_OrdersLocked" value="TRUE"')
    .replace(/(id="CShareUseVirtualProgram".*?value=)"True"/, '$1"true"'))
  await openPreferences()
  // Two entries are planted to see which one a save forgets.
  sessionStorage.setItem('sessionTimeout', '5000')
  sessionStorage.setItem('cookies', '[]')
  choose('HasEarlyRecognitionPlan', 'false')
  choose('TroopPlannedOrderDueDateTypeId', '2')
  await seesNoMore(/Troop Early Order Due|Troop: days before/)
  expect(document.querySelectorAll('.lockOnOrder:not([disabled]), #InitialOrderGirlsEditor:not([disabled])')).toHaveLength(0)
  await save()
  await sees('Council preferences updated successfully.')
  // The locked InitialOrderGirls is still posted, though a disabled control alone would send
  // nothing.
  expect(Object.fromEntries(posted())).toMatchObject({
    BeginEarlyRecognition: '', EndEarlyRecognitionOrderbyCouncil: '', TroopPlannedOrderDueDays: '', CShareLabel: 'Cookie Share',
    InitialOrderGirls: 'true',
  })
  expect([sessionStorage.getItem('sessionTimeout'), sessionStorage.getItem('cookies')]).toEqual(['5000', null])
  expect(server.practice.council.preferences.allows_early_recognition_plan).toBe(false)
})

test('what a choice has emptied is back with the former one', async () => {
  await openPreferences()
  const entries = () => Object.fromEntries(new FormData(document.querySelector('form')!))
  const before = entries()
  // Each series of choices ends where the page began, passing through states that empty fields.
  for (const value of ['false', 'true']) choose('HasEarlyRecognitionPlan', value)
  for (const value of ['2', '0', '1']) choose('TroopPlannedOrderDueDateTypeId', value)
  for (let i = 0; i < 2; i++) document.querySelector<HTMLElement>('#CShareUseVirtualProgramEditor')!.click()
  // The page has "True" for this field and the check box writes "true", so it alone is expected to
  // differ.
  expect(entries()).toEqual({ ...before, CShareUseVirtualProgram: 'true' })
})

// A text and a negative code are refusals although the status is 200; the last case is a request
// that fails.
test.each([
  [200, 'Please sign in'],
  [200, { StatusCode: -2 }],
  [500, null],
])('the answer %i %j is no save', async (status, body) => {
  await openPreferences()
  sessionStorage.setItem('cookies', '[]')
  await fill('Damaged', 'Cases')
  server.practice.failNext('/ported/councilpreferences/save', status, body)
  await save()
  await sees(/Preferences failed|could not be saved/)
  // Nothing was forgotten and the address has no status, so no success will be announced.
  expect([sessionStorage.getItem('cookies'), window.location.hash]).toEqual(['[]', '#/council/preference'])
})
