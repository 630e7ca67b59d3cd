/*
 * Checks the ACH download at two levels: the first tests drive the controller alone, the last ones
 * press the buttons of the page. What counts is mostly the body that reached the practice server,
 * as a wrong one would draw from the wrong troops. The controller tests start from ready(), which
 * signs in and waits until a download is possible.
 */
import { expect, test, vi } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { dialogs } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { DownloadACHController } from './DownloadACHController'

// Mocked, so that a finished download writes no file.
vi.mock('@/platform/saveFile')
const server = usePractice()

async function ready() {
  await server.signInAs('council')
  const vm = new DownloadACHController()
  await vm.init()
  await eventually(() => expect(vm.mayDownload).toBe(true))
  return vm
}

test('each download is checked, and the mail\'s fields go only with the mail', async () => {
  const vm = await ready()
  // The values are put on the same controller each time, so every call builds on the state the
  // last one left. It gives false when no message is showing.
  const warningAfter = async (values: Partial<DownloadACHController>) => {
    await Object.assign(vm, values).onClickDownloadACH()
    return messages.visible && messages.text
  }
  expect(await warningAfter({})).toMatch('Sweep Percentage')
  expect(await warningAfter({ remOrdPer: 0 })).toMatch('Balance Cut off Date')
  // The date and the comments are filled in but sendEmail is not, so neither may appear in the
  // body.
  expect(await warningAfter({ balanceCutOffDate: '2024-02-01', ACHWithdrawnDate: '2024-02-09', comments: 'Thanks' })).toBe(false)
  // toEqual passes over is_send_email, which is undefined here, but would fail on a date or
  // comment that went along.
  expect(server.requests.at(-1)!.body).toEqual({
    district_ids: [],
    serviceunit_ids: [],
    troop_ids: [],
    council_proceeds: 'false',
    remaining_orders_percent: 0,
    bill_cut_off_date: new Date(2024, 1, 1).toISOString(),
  })
  // The date given above is gone: the finished download has emptied it.
  expect(await warningAfter({ sendEmail: true })).toMatch('ACH Withdrawal Date')
  await warningAfter({ remOrdPer: 50, ACHWithdrawnDate: '2024-02-09' })
  expect(server.practice.council.mail[0]!.text).toMatch(/withdrawn on 02\/09\/2024.\nThanks/)
})

test('the withdrawal is for those who are chosen, by the chosen proceeds', async () => {
  // Must be set before ready(), because the proceeds get their default when the preferences
  // arrive.
  server.practice.council.preferences.gross_proceeds = true
  const vm = await ready()
  // Goes from the top down and waits after each choice, so that the next one is made from the
  // reloaded entries.
  for (const [list, ids] of [[vm.districts, [11]], [vm.serviceUnits, [101]], [vm.troops, [1002, 1003]]] as const) {
    list.choose([...ids])
    await eventually(() => expect(vm.mayDownload).toBe(true))
  }
  await Object.assign(vm, { remOrdPer: 40, balanceCutOffDate: '2024-02-01' }).onClickDownloadACH()
  expect(server.requests.at(-1)!.body).toMatchObject({
    district_ids: [11], serviceunit_ids: [101], troop_ids: [1002, 1003], council_proceeds: 'true', remaining_orders_percent: 40,
  })
})

test('a troop that went with its district is drawn from no more, and never makes it a download for all troops unasked', async () => {
  const vm = await ready()
  Object.assign(vm, { remOrdPer: 40, balanceCutOffDate: '2024-02-01' })
  const chooseDistrict = async (id: number) => {
    vm.districts.choose([id])
    // It must turn false at once, or a download could go out before the lists below have caught up
    // with the district.
    expect(vm.mayDownload).toBe(false)
    await eventually(() => expect(vm.mayDownload).toBe(true))
  }
  const isAsked = async (answer: boolean) => {
    const download = vm.onClickDownloadACH()
    await eventually(() => expect(dialogs[0]?.props.title).toBe('Download for all troops?'))
    dialogs[0]!.close(answer)
    await download
  }
  vm.troops.choose([1001])
  await chooseDistrict(12)
  await isAsked(false)
  expect(server.sentTo('ach_download')).toEqual([])
  // Going back to the first district doesn't bring the troop back. The refused download has kept
  // the loss, so the question comes again.
  await chooseDistrict(11)
  await isAsked(true)

  // What goes while the file is on its way was for the next one.
  vm.troops.choose([1002])
  // Keeps the file on its way until answer() is called. The change to district 12 falls in between
  // and takes troop 1002 away, so the finished download must not drop that loss, and the next one
  // has to ask.
  const answer = holdBack('ach_download')
  const download = vm.onClickDownloadACH()
  await eventually(() => expect(server.sentTo('ach_download')).toHaveLength(2))
  await chooseDistrict(12)
  answer()
  await download
  await isAsked(true)
  // No question this time: the last download was agreed to and has dropped the loss, and nothing
  // has gone since.
  await vm.onClickDownloadACH()
  // Four bodies for five tries, as the refused one sent nothing. The second still names district
  // 11 and troop 1002, because it was built before the change.
  expect(server.sentTo('ach_download').map(({ body }) => body)).toMatchObject([
    { district_ids: [11], troop_ids: [] },
    { district_ids: [11], troop_ids: [1002] },
    { district_ids: [12], troop_ids: [] },
    { district_ids: [12], troop_ids: [] },
  ])
})

test('what is no longer chosen is named, eight at most, until it is chosen again', async () => {
  await server.signInAs('council')
  await openScreen('/downloadach')
  const choose = async (...names: string[]) => {
    for (const name of names) await press(name)
  }
  await choose('Troop *', 'Select All', 'OK', 'District *', 'South Prairie', 'OK')
  // Twelve troops went with the change of district: eight are named and the other four counted.
  await sees(/No longer chosen: Troop 40001, .*, Troop 40008 and 4 more/)
  await choose('Clear District *', 'Troop *', 'Select All', 'OK')
  await seesNoMore('No longer chosen')
})

test('a troop that is ticked but not confirmed holds the download, which would be for all troops', async () => {
  await server.signInAs('council')
  await openScreen('/downloadach')
  // The tick has no "OK" yet, so the controller still has no chosen troop.
  for (const name of ['Troop *', 'Troop 40002', 'Download ACH Data']) await press(name)
  await sees('Please press OK or Cancel in the open list first.')
  // Once the box is closed the next check speaks up, which shows that the open box was all that
  // held the download before.
  await press('OK')
  await press('Download ACH Data')
  await sees('You must provide Sweep Percentage')
})
