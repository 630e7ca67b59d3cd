/*
 * Checks the booth preferences at two levels. The first tests call the conversions, the check for
 * faults and the wording of the question directly; the later ones sign in to a practice server,
 * press what the screen shows and compare the changes that the server recorded. There, failNext()
 * decides the next answer for a path, so where it stands among the presses decides which request
 * it meets.
 */
import { expect, onTestFinished, test } from 'vitest'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { CONFIG } from '@/app/config'
import { lotteryQuestion } from './lotteryQuestion'
import { faultOf, toPreferences, toWindows } from './windows'

const server = usePractice()
const root = '/webapi/api/booth-preferences/'

const at = (day: number, hour = '17') => `2026-02-0${day}T${hour}:00:00`
const limits = { premium_wins: 1, total_wins: 2 }
/**
 * Opening, close, draw and the window below follow one another from February 1 to 5, so these
 * fixtures have no fault until a test changes one.
 */
const lottery = { start_timestamp: at(1, '00'), end_timestamp: at(2, '12'), generate_timestamp: at(3), troop_requests: 3, ...limits }
const window = { id: 7, start_timestamp: at(4), end_timestamp: at(5), ...limits }

test('what was read is sent back as it came', () => {
  // The id of the preferences themselves isn't sent back, but the window keeps its id 7.
  expect(toPreferences(toWindows({ id: 1, lottery, fcfs: [window] }))).toEqual({ lottery, fcfs: [window] })
})

test.each([
  [{ end_timestamp: at(1, '00') }, [window], 'invalidLotteryEndDate'],
  [{ end_timestamp: at(1, '00') }, [], undefined],
  [{ generate_timestamp: at(2, '12') }, [window], 'invalidLotteryGenerationDate'],
  [{ generate_timestamp: at(4) }, [window], 'invalidFCFSStartDate'],
  [{}, [{ ...window, end_timestamp: '' }], 'missingDay'],
])('a lottery with %o beside %o is refused as %s', (change, fcfs, fault) => {
  // Three of the rows set two moments equal, which is refused because "after" is strict. Without a
  // first-come window that kind is off, and the same lottery passes.
  expect(faultOf(toWindows({ lottery: { ...lottery, ...change }, fcfs }))).toBe(fault)
})

test('an early draw with unsaved changes says both', () => {
  // The whole text is compared, so the double spaces and the small "troops" that go with unsaved
  // changes count too.
  expect(lotteryQuestion({ closing: at(2), isUnchanged: false }).message).toBe(
    'Your Lottery requests close on February 2 at 05:00 pm.  Are you sure you want to generate lottery results before the '
    + 'close date? You have not saved your latest changes to your lottery settings.  If you generate the Lottery results now, '
    + 'an email will be sent to your troops to notify them that they have lost or won their Lottery requests.')
})

test('preferences that can\'t be read can\'t be saved; a council\'s first ones are posted', async () => {
  await server.signInAs('council')
  server.practice.failNext(root)
  await openScreen('/booths/preferences')
  await sees('An error has occurred')
  await seesNoMore('Save')

  // With id 0 and nothing else, one empty window is shown although both kinds are off. That is why
  // no date is asked for and the body holds just an empty list.
  server.practice.failNext(root, 200, { id: 0 })
  await press('Try Again')
  await sees('Reservation 1')
  await press('Save')
  await sees('successfully saved')
  expect(server.changes()).toEqual([{ method: 'POST', path: root, query: {}, body: { fcfs: [] } }])
})

test('where the saved preferences don\'t come back, they can be read again, and then saved', async () => {
  await server.signInAs('council')
  await openScreen('/booths/preferences')
  const [{ fetch }, { timeout }] = [globalThis, CONFIG]
  // Registered before the timeout is shortened, so that it is put back even if a later step fails.
  onTestFinished(() => void Object.assign(CONFIG, { timeout }))
  Object.assign(CONFIG, { timeout: 50 })
  // Only reads hang from here on. The save still reaches the server, and it is the re-read after
  // it that runs out of time.
  globalThis.fetch = (input, init) => (init?.method === 'GET' ? new Promise(() => {}) : fetch(input, init))
  await press('Save')
  await sees('Try Again')
  globalThis.fetch = fetch
  await press('Try Again')
  await press('Save')
  await sees('successfully saved')
  // The first save counted although its re-read didn't come back, so there are two.
  expect(server.changes()).toHaveLength(2)
})

test('switching off what troops have used is asked about', async () => {
  await server.signInAs('council')
  await openScreen('/booths/preferences')
  await press('Lottery')
  // Takes back the switching off of the lottery, which is therefore still in the body below, while
  // the deactivated first-come kind is sent as an empty list.
  await press('Cancel')
  await press('First Come, First Serve')
  await press('Deactivate')
  await press('Save')
  await sees('successfully saved')
  expect(server.changes()[0]!.body).toMatchObject({ lottery: { troop_requests: 10 }, fcfs: [] })
})

test('a saved window is deleted at once, a new one only here', async () => {
  await server.signInAs('council')
  await openScreen('/booths/preferences')
  await press('Add Reservation')
  // The added window comes third and has no id, so deleting it sends nothing. The second is a
  // stored one and causes the only DELETE.
  for (const name of ['Reservation 3', 'Reservation 2']) {
    await press(`Delete ${name}`)
    await press('Delete Forever')
    await seesNoMore(name)
  }
  await sees('reservations per troop: 12')
  expect(server.changes()).toMatchObject([{ method: 'DELETE', path: `${root}fcfs/2` }])
})

test('changes are saved before the lottery is drawn, which waits while they can\'t be, and a second draw is warned of', async () => {
  await server.signInAs('council')
  await openScreen('/booths/preferences')
  await fill('Total requests per troop', '7')
  const draw = async (result: string) => {
    await press('Save and generate results')
    await sees(result)
  }
  await press('Generate lottery results now')
  await sees('Save your changes and generate')
  // Set only once the question is open: opening it reads the same path and would have met the
  // failure instead of the save.
  server.practice.failNext(root)
  await draw('An error has occurred')
  // The failed save has closed the question, so it has to be opened again.
  await press('Generate lottery results now')
  await draw('Successfully generated lottery results')
  // The failed PUT is recorded as well, and no draw follows it; the draw comes only after the
  // second one.
  expect(server.changes()).toMatchObject([
    { method: 'PUT' },
    { method: 'PUT', body: { lottery: { troop_requests: 7 } } },
    { path: `${root}lottery/generate/` },
  ])
  expect([...server.practice.council.reservations.values()].filter(({ status }) => status === 'WIN')).toHaveLength(2)

  // The edits are stored by now, so the button no longer offers to save, and the note comes from
  // the date of the draw just made.
  await press('Generate lottery results now')
  await sees('NOTE: Last Lottery Run Date:')
  await press('Generate results')
  await sees('Cannot generate lottery results due to no reservation data available.')
})
