/*
 * Prepares the server's page for a delivery station and guards its save. On opening, setUp turns
 * the page's plain inputs into date, number, contact and radio fields, then lets the Schedulable
 * choice show or hide the scheduling blocks. The date fields share one map of editors, through
 * which a change in one day moves the limits of the others. On saving, check may ask for
 * confirmation first.
 */
import { confirm } from '@/platform/dialogs'
import type { Day } from '@/services/tools/days'
import { radioButtonField } from '@/widgets/serverPages/page/choiceFields'
import type { Editor } from '@/widgets/serverPages/page/editor'
import { makeDateField, makeNumberField, readDay } from '@/widgets/serverPages/page/fields'
import { guide, isSlip } from '@/widgets/serverPages/page/limits'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import type { ListForm } from '@/widgets/serverPages/ServerList'
import { flagOf, follow, makeContactFields } from '../pageParts'

const schedulingFields = ['OpenDate', 'CloseDate', 'MaximumCases', 'MaximumLanes', 'NumberOfBreaks', 'Confidential']

const sharedStation = {
  title: 'Update Delivery Station',
  text: 'This delivery station is currently shared with a Service Unit or another Cupboard. '
    + 'Are you sure you want to save your changes?',
}

export const stationForm: ListForm = {
  alias: 'deliveryStation',
  size: 'large',
  setUp(page) {
    makeDates(page)
    makeContactFields(page)
    const [holder, field] = [page.find('ConfidentialField'), page.find('Confidential')]
    if (holder && field) radioButtonField(holder, field)
    for (const number of page.all('input[alt=numeric]')) {
      Object.assign(makeNumberField(number).control, { min: '0', max: '999' })
    }
    follow(page, 'Schedulable', (isSchedulable) => {
      const blocks = schedulingFields.map(id => page.find(id)?.parentElement).filter(block => block?.matches('div'))
      // The text "false", in any letter case, hides the blocks; an empty value leaves them shown.
      for (const block of blocks) block!.hidden = isSchedulable.toLowerCase() === 'false'
    })
  },
  // A missing or unreadable flag counts as no, so the save goes on without a question.
  check: page => !flagOf(page, 'ConfirmOnSaveByCupboard') || confirm(sharedStation),
}

const later = (a: Day, b: Day) => (a > b ? a : b)

/** The limits lead towards receiving ≤ opening ≤ closing, all within the council's delivery window. */
function makeDates(page: ServerPage) {
  const first = readDay(page.value('CookieDeliveryStartDate'))
  const last = readDay(page.value('CookieDeliveryEndDate'))
  const boxes = new Map<string, Editor>()
  const dayOf = (id: string) => later(boxes.get(id)?.value ?? '', first)
  // Keeps a limit inside the window: with a last day of 2027-03-20, an opening on 2027-04-01
  // counts as 2027-03-20. Without a last day nothing is cut off.
  const inWindow = (id: string) => (last && dayOf(id) > last ? last : dayOf(id))
  const limit = (id: string, end: 'min' | 'max', day: Day) => boxes.has(id) && guide(boxes.get(id)!, end, day)
  const limitClosing = () => limit('CloseDate', 'min', later(inWindow('OpenDate'), dayOf('ReceivingDate')))

  const rules: Record<string, () => void> = {
    OpenDate() {
      limitClosing()
      limit('ReceivingDate', 'max', inWindow('OpenDate'))
    },
    CloseDate: () => limit('OpenDate', 'max', inWindow('CloseDate')),
    ReceivingDate() {
      limitClosing()
      limit('OpenDate', 'min', dayOf('ReceivingDate'))
    },
  }
  for (const field of page.all('input[alt=date-us]')) {
    // Limits skip fields that aren't in the map yet, so the order of fields on the page doesn't
    // matter.
    boxes.set(field.id, makeDateField(field, day => isSlip(day) || rules[field.id]?.()))
    limit(field.id, 'min', first)
    limit(field.id, 'max', last)
  }
}
