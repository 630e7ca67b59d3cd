import { watch } from 'vue'
import { PerChoice } from '@/forms/PerChoice'
import { notify } from '@/platform/dialogs'
import { latest } from '@/services/requests/latest'
import { today } from '@/services/tools/days'
import { loadSelect } from '@/widgets/serverPages/page/choiceFields'
import { makeDateField, makeNumberField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { ChoiceList, toChoices } from '../choices/ChoiceList'
import { financialService as service, type TroopSearchResult } from './financialService'

const typeWithGirl = 2

export function setUpGirlTransaction(page: ServerPage) {
  if (page.value('ReadOnly').toLowerCase() === 'false') {
    for (const field of page.all('input[alt="date-us"]')) makeDateField(field).control.max = today()
    const amount = page.find('FinanceAmount')
    if (amount) makeNumberField(amount).control.max = '999999999'
  }
  searchTroops(page, linkSelects(page))
}

export function setUpTroopTransaction(page: ServerPage) {
  setUpGirlTransaction(page)
  const girlPlace = page.find('GirlID')?.parentElement
  if (!girlPlace) return
  const followType = () => { girlPlace.hidden = Number(page.value('FinanceTypeID')) !== typeWithGirl }
  followType()
  page.find('FinanceTypeID')?.addEventListener('change', followType)
}

/** The money must not go to the troop of before. A search empties its field when its troop shows. */
export function knowsItsTroop(page: ServerPage) {
  const number = page.value('TroopSearch').trim()
  const Message = `Troop ${number} has not been found. Please wait until it is, or clear the search.`
  if (number) page.tell([{ Name: 'TroopSearch', Message }])
  return !number
}

/** A service unit offers its troops and banks, a troop its girls. Gives back what shows a found troop in them. */
function linkSelects(page: ServerPage) {
  const girlsOf = async (troop: string) => (troop ? service.getGirls(troop) : [])
  const girls = new ChoiceList(() => girlsOf(page.value('TroopID')))
  const troops = new ChoiceList(() => service.getTroops(page.value('ServiceUnitID')), { below: [girls] })
  const banks = new ChoiceList(() => service.getBanks(page.value('ServiceUnitID')))
  /** What the user has chosen for the shown service unit, by the selects' ids. */
  let chosen: Record<string, string> = {}
  let perUnit = new PerChoice<typeof chosen>(page.value('ServiceUnitID'))

  for (const [id, list] of Object.entries({ TroopID: troops, BankID: banks, GirlID: girls })) {
    const select = page.find<HTMLSelectElement>(id)
    if (!select) continue
    const note = () => { chosen[id] = select.value }
    note()
    list.offer([...select.options].map(({ text, value }) => ({ text, value })))
    select.addEventListener('change', note)
    // While new ones are on their way, the old ones are gone: the money must not go to a troop of another unit.
    watch(() => (list.loading || list.failed ? [] : list.entries), (entries) => {
      loadSelect(select, entries, 'text', 'value').value = chosen[id] ?? ''
    }, { flush: 'sync' })
    watch(() => list.step, step => step === 'failed' && page.tell([{ Name: id, Message: 'The choices could not be loaded.' }]))
  }
  page.find('TroopID')?.addEventListener('change', () => void girls.load())
  page.find('ServiceUnitID')?.addEventListener('change', () => {
    chosen = perUnit.turnTo(page.value('ServiceUnitID'), chosen) ?? {}
    // Troops first: while there are none, there are no girls.
    for (const list of [troops, girls, banks]) void list.load()
  })

  return ({ ServiceUnitID, TroopID, Troops, Girls, Banks }: FoundTroop) => {
    const unit = page.find('ServiceUnitID')
    if (unit) unit.value = String(ServiceUnitID)
    perUnit = new PerChoice(ServiceUnitID)
    chosen = { TroopID: String(TroopID) }
    troops.offer(toChoices(Troops))
    girls.offer(toChoices(Girls))
    banks.offer(toChoices(Banks))
  }
}

type FoundTroop = NonNullable<TroopSearchResult['Data']>

function searchTroops(page: ServerPage, show: (found: FoundTroop) => void) {
  const field = page.find('TroopSearch')
  if (!field) return
  const searchTroop = latest(service.searchTroop)
  const clear = () => {
    searchTroop.cancel()
    field.value = ''
  }

  async function search(text: string) {
    const answer = await searchTroop(text).catch(() => undefined)
    // She types another number by now.
    if (field!.value !== text) return
    if (answer === undefined) return notify('The search failed. Please try again.', 'error', 7000)
    if (!answer || !answer.Data) return notify(`Troop ${text} cannot be found.`, 'error', 7000)
    show(answer.Data)
    clear()
  }

  field.addEventListener('keydown', (event) => {
    // Tab leaves an empty field, or the keyboard could never get past it.
    const searches = event.key === 'Enter' || (event.key === 'Tab' && field.value)
    if (!searches && event.key !== 'Escape') return
    event.preventDefault()
    if (!searches) clear()
    else if (field.value) void search(field.value)
  })
  for (const id of ['ServiceUnitID', 'TroopID']) page.find(id)?.addEventListener('change', clear)
}
