/*
 * Brings two server-built cupboard pages to life: the form for the office and the page where a
 * cupboard keeps its own information. Both get contact fields and show the order limit according
 * to its type. The office's form also ties the master choice to the parts that depend on it,
 * reloads service units when the district changes, and hands the pick-up slots to SlotTable.
 */
import { keepSelected } from '@/forms/keepSelected'
import { PerChoice } from '@/forms/PerChoice'
import { notify } from '@/platform/dialogs'
import { dataService } from '@/services/requests/dataService'
import { latest } from '@/services/requests/latest'
import { path } from '@/services/requests/path'
import { loadSelect, radioButtonField } from '@/widgets/serverPages/page/choiceFields'
import { makeNumberField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { flagOf, follow, makeContactFields, showParts } from '../pageParts'
import { SlotTable } from './SlotTable'

interface ServiceUnitEntry { ServiceUnitID: number, ServiceUnitDesc: string }

/** The office's form of a cupboard. */
export function dressCupboardForm(page: ServerPage) {
  makeContactFields(page)
  for (const field of page.all('input[alt=numeric]')) makeNumberField(field).control.min = '0'
  followLimitType(page)
  offerMasterChoice(page)
  followDistrict(page)
  new SlotTable(page).dress()
}

/** The page on which a cupboard keeps its own information. */
export function dressCupboardInformation(page: ServerPage) {
  makeContactFields(page)
  // An unknown flag shows the settings here, whereas the office's form shows them only when the
  // flag is surely false.
  showParts(page, flagOf(page, 'MasterCupboard') !== true, 'troopPlannedOrderSettingsDiv')
  followLimitType(page)
  for (const limit of page.all<HTMLInputElement>('#troopPlannedOrderLimitDiv input')) keepSelected(limit)
}

const followLimitType = (page: ServerPage) =>
  follow(page, 'TroopPlannedOrderLimitType', type => showParts(page, type !== '0', 'troopPlannedOrderLimitDiv'))

/** Only a cupboard that is known to be no master has a master of its own, and troops that plan orders. */
function offerMasterChoice(page: ServerPage) {
  const showAsRegular = (isRegular: boolean) => {
    showParts(page, isRegular, 'MasterCupboardID', 'troopPlannedOrderSettingsDiv')
    // The element around the field is hidden as well, so that nothing of it, such as a label
    // inside, stays behind.
    page.find('MasterCupboardID')?.parentElement?.toggleAttribute('hidden', !isRegular)
  }
  const [holder, field] = [page.find('MasterCupboardMCField'), page.find('MasterCupboard')]
  // With no master choice in the form, both dependent parts stay hidden.
  if (!page.find('MasterCupboardMC') || !field) return showAsRegular(false)
  showAsRegular(flagOf(page, 'MasterCupboard') === false)
  if (holder) radioButtonField(holder, field, undefined, isMaster => showAsRegular(isMaster === 'false'))
  for (const plainChoice of page.all('input[name=MasterCupboardMC]')) {
    plainChoice.addEventListener('click', () => {
      // The plain buttons say '1' for a master, but the field that is saved takes 'true' or
      // 'false'.
      const isMaster = plainChoice.value === '1'
      showParts(page, !isMaster, 'MCupListDiv')
      field.value = String(isMaster)
    })
  }
}

function followDistrict(page: ServerPage) {
  const units = page.find<HTMLSelectElement>('serviceUnit')
  // When districts are changed quickly, the answer for an earlier one must not fill the list of
  // the later one.
  const getUnits = latest((district: string) =>
    dataService.get<ServiceUnitEntry[] | null>(path`/ported/Cupboard/ServiceUnitsForDistrict?district=${district}`))
  if (!units) return
  const none = [...units.options].filter(({ value }) => !value)
  // Starts with the district the page came with, so its unit can return when the user goes away
  // and back.
  const chosen = new PerChoice<HTMLOptionElement | undefined>(page.value('district'))
  page.find('district')?.addEventListener('change', async () => {
    // Those of the district before must not be saved with this one.
    const district = page.value('district')
    // Puts the current unit aside for the district being left and takes out the one last chosen
    // for the new district, if there is one.
    const former = chosen.turnTo(district, units.selectedOptions[0])
    // The list is cut down before the request, so it is already right while waiting and stays so
    // if loading fails.
    units.replaceChildren(...none, ...former ? [former] : [])
    units.value = former?.value ?? ''
    try {
      const offered = await getUnits(district) ?? []
      // Read only after the answer has come, so that the choice standing at that moment is put
      // back once the options are filled in.
      const { value } = units
      loadSelect(units, offered, 'ServiceUnitDesc', 'ServiceUnitID')
      units.prepend(...none)
      units.value = value
    } catch {
      notify('The service units could not be loaded. Please choose the district again.', 'error', 5000)
    }
  })
}
