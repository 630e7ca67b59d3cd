import { expect, test, vi } from 'vitest'
import { openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { dialogs } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { DownloadACHController } from './DownloadACHController'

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
  const warningAfter = async (values: Partial<DownloadACHController>) => {
    await Object.assign(vm, values).onClickDownloadACH()
    return messages.visible && messages.text
  }
  expect(await warningAfter({})).toMatch('Sweep Percentage')
  expect(await warningAfter({ remOrdPer: 0 })).toMatch('Balance Cut off Date')
  expect(await warningAfter({ balanceCutOffDate: '2024-02-01', ACHWithdrawnDate: '2024-02-09', comments: 'Thanks' })).toBe(false)
  expect(server.requests.at(-1)!.body).toEqual({
    district_ids: [],
    serviceunit_ids: [],
    troop_ids: [],
    council_proceeds: 'false',
    remaining_orders_percent: 0,
    bill_cut_off_date: new Date(2024, 1, 1).toISOString(),
  })
  expect(await warningAfter({ sendEmail: true })).toMatch('ACH Withdrawal Date')
  await warningAfter({ remOrdPer: 50, ACHWithdrawnDate: '2024-02-09' })
  expect(server.practice.council.mail[0]!.text).toMatch(/withdrawn on 02\/09\/2024.\nThanks/)
})

test('the withdrawal is for those who are chosen, by the chosen proceeds', async () => {
  server.practice.council.preferences.gross_proceeds = true
  const vm = await ready()
  for (const [list, ids] of [[vm.districts, [11]], [vm.serviceUnits, [101]], [vm.troops, [1002, 1003]]] as const) {
    list.choose([...ids])
    await eventually(() => expect(vm.mayDownload).toBe(true))
  }
  await Object.assign(vm, { remOrdPer: 40, balanceCutOffDate: '2024-02-01' }).onClickDownloadACH()
  expect(server.requests.at(-1)!.body).toMatchObject({
    district_ids: [11], serviceunit_ids: [101], troop_ids: [1002, 1003], council_proceeds: 'true', remaining_orders_percent: 40,
  })
})

test('a wrong district costs no chosen troop, and never makes it a download for all troops unasked', async () => {
  const vm = await ready()
  Object.assign(vm, { remOrdPer: 40, balanceCutOffDate: '2024-02-01' })
  const chooseDistrict = async (id: number) => {
    vm.districts.choose([id])
    expect(vm.mayDownload).toBe(false)
    await eventually(() => expect(vm.mayDownload).toBe(true))
  }
  vm.troops.choose([1001])
  await chooseDistrict(12)
  const download = vm.onClickDownloadACH()
  await eventually(() => expect(dialogs[0]?.props.title).toBe('Download for all troops?'))
  dialogs[0]!.close(false)
  await download
  expect(server.sentTo('ach_download')).toEqual([])

  await chooseDistrict(11)
  await vm.onClickDownloadACH()
  expect(server.sentTo('ach_download')).toMatchObject([{ body: { district_ids: [11], troop_ids: [1001] } }])

  // The next downloads are for whole districts.
  await chooseDistrict(12)
  const next = vm.onClickDownloadACH()
  await eventually(() => dialogs[0]!.close(true))
  await next
  await chooseDistrict(11)
  expect(vm.troops.chosen).toEqual([])
})

test('a finished withdrawal doesn\'t come back beside the next, and a refused one is added to', async () => {
  const vm = await ready()
  Object.assign(vm, { remOrdPer: 40, balanceCutOffDate: '2024-02-01' })
  const chooseDistricts = async (...ids: number[]) => {
    vm.districts.choose(ids)
    await eventually(() => expect(vm.mayDownload).toBe(true))
  }
  await chooseDistricts(11)
  vm.troops.choose([1001])
  await vm.onClickDownloadACH()
  await chooseDistricts(12)
  vm.troops.choose([1013])
  server.practice.failNext('/webapi/api/ach/ach_download', 400)
  await vm.onClickDownloadACH()
  await chooseDistricts(11)
  vm.troops.choose([1002])
  await chooseDistricts()
  await vm.onClickDownloadACH()
  expect(server.sentTo('ach_download').map(({ body }) => (body as { troop_ids: number[] }).troop_ids))
    .toEqual([[1001], [1013], [1013, 1002]])
})

test('a look into a list without a choice takes none away', async () => {
  await server.signInAs('council')
  await openScreen('/downloadach')
  const look = async (list: string, ...ticks: string[]) => {
    for (const name of [list, ...ticks, 'OK']) await press(name)
  }
  await look('Troop *', 'Troop 40002')
  await look('District *', 'South Prairie')
  await seesNoMore('Troop 40002')
  await look('Troop *')
  await press('Clear District *')
  await sees('Troop 40002')
})

test('a troop that is ticked but not confirmed holds the download, which would be for all troops', async () => {
  await server.signInAs('council')
  await openScreen('/downloadach')
  for (const name of ['Troop *', 'Troop 40002', 'Download ACH Data']) await press(name)
  await sees('Please press OK or Cancel in the open list first.')
  await press('OK')
  await press('Download ACH Data')
  await sees('You must provide Sweep Percentage')
})
