/*
 * Tests the report screens from the user's side against a practice server: the catalogue with its
 * favourites, and the runner with its criteria, saved values and ways of running. A test signs in,
 * opens an address, fills and presses, then compares what is seen, what the server was sent and
 * where the form was posted. Two pure functions are tested by tables at the end.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { CONFIG } from '@/app/config'
import { state } from '@/app/state'
import { sessionService } from '@/services/session/sessionService'
import { listKindOf } from './runner/CriteriaForm'
import { narrows } from './runner/ReportRunner'

const server = usePractice({ now: new Date(2026, 1, 6) })
const field = (id: string) => document.getElementById(id) as HTMLSelectElement
const sentTo = (name: string) => server.sentTo(name)
/**
 * ReportRunner enables the button once the form is built and the saved criteria are restored, so a
 * test waits for it before filling or running.
 */
const isReady = () => eventually(() => expect(field('btnViewReport').disabled).toBe(false))

async function open(address: string, username = 'council') {
  await server.signInAs(username)
  await openScreen(address)
}

/** The addresses that the page's form is posted to. */
function watchPosts() {
  const actions: string[] = []
  // The runner calls submit from the prototype, so the spy has to sit there. A plain function is
  // needed for this to be the form.
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
    actions.push(new URL(this.action).pathname)
  })
  return actions
}

// The runner reads a cookie named after the user's entity id; max-age=0 deletes the one named '1',
// so no saved choice leaks into the next test.
afterEach(() => { document.cookie = '1=; max-age=0' })

test('whether criteria are remembered is stored at once, and a failure is told', async () => {
  await open('/reports')
  await press('Remember my criteria')
  await eventually(() => expect(sentTo('UpdateSaveFilters')).toHaveLength(1))
  server.practice.failNext('/ported/Report/UpdateSaveFilters')
  await press('Remember my criteria')
  await sees('while saving the filters')
  expect(sentTo('UpdateSaveFilters').map(({ body }) => String(body))).toEqual(['saveFilter=true', 'saveFilter=false'])
})

test('a report becomes a favourite, and is removed from the page that has come anew', async () => {
  await open('/reports')
  await fill('Report Group', 'Finance')
  await sees('Girl Balance Summary')
  expect(field('Favorites').disabled).toBe(true)
  await fill('Report', 'Girl Balance Summary')
  await press('Add to Favorites')
  await press('Yes')
  await press('Remove Girl Balance Summary')
  await press('Yes')
  await sees('None yet.')
  expect(String(sentTo('DeleteFavorite')[0]!.body)).toBe('ReportID=128')
})

test('the notice of a finished report ends with its screen', async () => {
  const { council } = server.practice
  // Has to stand before the screen opens, since wire looks for a finished report once.
  council.reportSettings.set(council.usersByName.get('council')!, { favourites: new Set(), savesCriteria: false, finishedJob: 601 })
  await open('/reports')
  await sees('Click here to view your report.')
  await state.go('archivereports')
  await seesNoMore('to view your report')
})

test('an archived report is queued with its season, and Back leads to that season', async () => {
  await open('/archives')
  await fill('Season', '2025')
  await fill('Report Group', 'Sales')
  await sees('Troop Sales')
  await fill('Report', 'Troop Sales')
  await press('View Report')
  await isReady()
  await press('Run')
  await press('Yes')
  await sees('Report successfully queued')
  expect(Object.keys(sentTo('ReportsForCategories')[0]!.query)).toEqual(['season', 'id'])
  expect(Object.keys(sentTo('GetDropDownValues')[0]!.query)).toEqual(['id', 'season', 'paramid'])
  // The boxes come before the drop-downs, so txt17 leads; its name is empty because a read-only
  // list's visible box gets an id and no name.
  expect(decodeURIComponent(String(sentTo('ArchiveReport/RequestReport')[0]!.body)))
    .toMatch(/^report_id=70&season_id=2025&report_format=1&report_params\[0\]\[id\]=txt17&report_params\[0\]\[name\]=&/)
  await press('OK')
  await press('Back')
  await sees('Season 2025')
})

// The last case is answered with 200 but lacks the Status 'Success', so it must be told like the
// refusals.
test.each([[400, { errors: [] }], [500, {}], [200, {}]])('a report that is not queued says so: %s', async (status, body) => {
  await open('/report?id=51')
  await isReady()
  server.practice.failNext('/reports/Report/RequestReport', status, body)
  await press('Run')
  await press('Yes')
  await sees('Error while queuing report')
  await press('OK')
})

test('saved criteria are restored from the top down; a missing one is left alone', async () => {
  document.cookie = '1=districtDdl=12&troopDdl=1014&Reorder=R'
  await open('/report?id=61')
  await isReady()
  // The saved district 12 and troop 1014 are set; no service unit was saved, so field 14 stays at
  // [All], '-1'.
  expect(['13', '14', '15', '12'].map(id => field(id).value)).toEqual(['12', '-1', '1014', '2'])
  // The district narrows both units and troops. A 14>15 would mean that the missing unit had been
  // treated as a choice.
  expect(sentTo('GetFilteredDropDownValues').map(({ query }) => `${query.changedparamid}>${query.paramid}`)).toEqual(['13>14', '13>15'])
})

test('a drop-down that doesn\'t offer what was saved keeps [All]', async () => {
  document.cookie = '1=troopDdl=7&girlName=Ida'
  // Turns the multiple choice of girls into a single drop-down named Girl Name, so that the saved
  // name meets a list that doesn't offer it.
  rewriteAnswers('GetParams', text => text.replace('"Prompt":"Girls","HTMLType":"M"', '"Prompt":"Girl Name","HTMLType":"D"'))
  await open('/report?id=128')
  await isReady()
  expect(['15', '16', '30'].map(id => field(id).value)).toEqual(['-1', '-1', 'Ida'])
})

test('a run asks about an open criterion, and stops at a troop that does not exist', async () => {
  const posts = watchPosts()
  await open('/report?id=128', 'serviceunit')
  await isReady()
  await press('Run')
  await sees('without specifying Troop. Are you sure')
  await press('Yes')
  await eventually(() => expect(posts).toEqual(['/reports/Report/OrderReport']))

  await fill('Troop Search:', '49999')
  await press('Run')
  await sees('No such troop exists')
  await fill('Troop Search:', '40002')
  await press('Run')
  await eventually(() => expect(posts).toEqual(['/reports/Report/OrderReport', '/reports/Report/DisplayReport']))
  // The search replaces the troops by the found one and [All], and narrows the girls to that
  // troop.
  expect([...field('15').options].map(({ text }) => text)).toEqual(['40002', '[All]'])
  expect(field('16').options).toHaveLength(13)
  // One count for two runs: the run with an open criterion is posted without being counted.
  expect(sentTo('UpdateReportCount')).toMatchObject([{ query: { ReportID: '128' } }])
})

test.each(['[All]', 'North Fork'])('who returns to the district %s finds the choices below it', async (right) => {
  await open('/report?id=128')
  await isReady()
  const stand = () => ['14', '15', '16'].map(id => [field(id).value, field(id).options.length])
  await fill('District', right)
  await fill('ServiceUnit', 'Cedar Ridge')
  await fill('Troop', '40002')
  await fill('Girls', 'Lucía Kealoha')
  const before = stand()
  await fill('District', 'South Prairie')
  // Field 16 is a multiple choice, so nothing chosen reads as '' and not as '-1'.
  await eventually(() => expect(stand().map(([value]) => value)).toEqual(['-1', '-1', '']))
  await fill('District', right)
  expect(stand()).toEqual(before)
})

test('what was chosen for one report isn\'t chosen again for a later one', async () => {
  const posts = watchPosts()
  await open('/report?id=61')
  await isReady()
  const choose = async (district: string, unit: string) => {
    await fill('District', district)
    await eventually(() => expect(field('14').value).toBe(unit))
  }
  const run = async () => {
    const { length } = posts
    await press('Run')
    await eventually(() => expect(posts).toHaveLength(length + 1))
  }
  await fill('ServiceUnit', 'Lantern Hill')
  await run()
  await choose('North Fork', '-1')
  await fill('ServiceUnit', 'Cedar Ridge')
  await run()
  await choose('South Prairie', '-1')
  // Cedar Ridge, 101, went into the latest run, so returning to its district still brings it back.
  await choose('North Fork', '101')
  await choose('South Prairie', '-1')
  await run()
  // The third run went out for South Prairie, so the choice made for the second is no longer
  // brought back.
  await choose('North Fork', '-1')
  // The value '-1' may also stand while the list is on its way; it is checked again once Cedar
  // Ridge is offered.
  await eventually(() => expect([...field('14').options].map(({ text }) => text)).toContain('Cedar Ridge'))
  expect(field('14').value).toBe('-1')
  await choose('[All]', '-1')
  expect([field('14'), field('15')].map(({ options }) => options.length)).toEqual([7, 25])
})

test('a service unit is offered its own troops, also when it was chosen under all districts before', async () => {
  const posts = watchPosts()
  await open('/report?id=61')
  await isReady()
  const choose = async (district: string, unit: string, troop: string) => {
    await fill('District', district)
    await fill('ServiceUnit', unit)
    await eventually(() => expect([...field('15').options].map(({ text }) => text)).toContain(troop))
  }
  await choose('North Fork', 'Willow Bend', '40005')
  await fill('Troop', '40005')
  await press('Run')
  await eventually(() => expect(posts).toHaveLength(1))
  // Cedar Ridge is chosen first under all districts, then under North Fork, where Willow Bend went
  // into the earlier run: its own troop 40002 must be offered both times.
  await choose('[All]', 'Cedar Ridge', '40002')
  await choose('North Fork', 'Cedar Ridge', '40002')
})

test('a list of choices that never arrives is told, and holds no run for ever', async () => {
  const posts = watchPosts()
  await open('/report?id=128')
  await isReady()
  const { timeout } = CONFIG
  onTestFinished(() => { CONFIG.timeout = timeout })
  // Shortened once the form is ready, so that building it isn't cut off. CONFIG is shared, hence
  // the reset when the test ends.
  CONFIG.timeout = 500
  // The service units alone: another list would give up a moment later, and hold the next press.
  holdBack('&paramid=14&')
  await fill('District', 'North Fork')
  await press('Run')
  await sees('Loading...')
  await sees('The choices could not be narrowed.')
  expect(posts).toEqual([])
  // The first run was dropped when the list gave up; this one finds nothing pending and goes on to
  // ask about the open criteria.
  await press('Run')
  await press('Yes')
  await eventually(() => expect(posts).toHaveLength(1))
})

test('a form that stays incomplete cannot be run until it is reset', async () => {
  server.practice.failNext('/reports/Report/GetDropDownValues')
  await open('/report?id=90', 'troop')
  await sees('could not be loaded')
  await press('OK')
  expect(field('btnViewReport').disabled).toBe(true)
  await press('Reset')
  await isReady()
  // Field txt15 shows the troop's name and 15 holds its id; the format is '4' because init fixes
  // it for the exports group.
  expect(['txt15', '15', 'typeselected'].map(id => field(id).value)).toEqual(['40001', '1001', '4'])
})

test('a cupboard is given its delivery station by its own id, and a saved transfer type is restored', async () => {
  const list = (ParameterID: number, Prompt: string, RoleLevel: number | null) =>
    ({ ParameterID, Prompt, RoleLevel, HTMLType: 'D', Visible: true })
  const answer = (name: string, body: unknown) => server.practice.failNext(`/reports/Report/${name}`, 200, body)
  // The cupboard comes before its station, which is looked up by the value that the cupboard's
  // field then holds.
  answer('GetParams', [list(44, 'Transfer Type', null), list(6, 'Cupboard', 8), list(8, 'Delivery Station', 8)])
  answer('GetDropDownValues', [{ Val: -1, Display: '[All]' }, { Val: 4, Display: 'Troop to girl' }])
  // [All] comes last here, so the station must be taken from what remains without it: 77.
  answer('GetFilteredDropDownValues', [{ Val: 77, Display: 'Dock B' }, { Val: -1, Display: '[All]' }])
  await server.signInAs('cupboard')
  const cupboardId = String((await sessionService.getMeInfo()).role!.entity_id)
  document.cookie = `${cupboardId}=T2G=T2G`
  // The afterEach deletes the cookie '1' alone, so this one is removed here.
  onTestFinished(() => { document.cookie = `${cupboardId}=; max-age=0` })
  await openScreen('/report?id=60')
  await isReady()
  expect(sentTo('GetFilteredDropDownValues')).toMatchObject([{ query: { paramid: '8', changedparamid: '6', selectedvalue: cupboardId } }])
  expect(['44', '8', 'txt8'].map(id => field(id).value)).toEqual(['4', '77', 'Dock B'])
})

// The cupboard, 8, may choose at level 5 although 8 is not below 5. With NaN no comparison holds,
// which gives readOnly.
test.each([
  [3, 4, 'cascade'], [3, 3, 'readOnly'], [8, 5, 'cascade'], [8, 6, 'readOnly'], [NaN, 4, 'readOnly'], [8, null, 'plain'],
])('at level %s, a list of level %s is %s', (level, RoleLevel, kind) => {
  expect(listKindOf(level, { RoleLevel })).toBe(kind)
})

test.each([
  ['15', '1001', true], ['15', '-1', false], ['34', '2', false], ['16', ['-1'], true], ['16', [], false], ['31', 'on', true],
])('field %s with %j narrows a report: %s', (id, value, expected) => {
  expect(narrows({ id, name: id, value })).toBe(expected)
})
