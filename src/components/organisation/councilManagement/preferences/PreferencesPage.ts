/*
 * Turns the server's preferences form into a working one by wrapping its fields in editors and
 * tying rules to them. Radio buttons and check boxes come first, each rule showing or hiding the
 * parts that hang on its choice; then the date fields are joined by a DateChain, and the locks are
 * set near the end. What a choice empties is held in a FilledIn of its own, so that turning back
 * restores it without touching what another choice emptied. dress runs the steps, and their order
 * matters.
 */
import { FilledIn } from '@/forms/FilledIn'
import { keepSelected } from '@/forms/keepSelected'
import { checkBoxField, makeRadioButtonField } from '@/widgets/serverPages/page/choiceFields'
import type { Changed, Editor } from '@/widgets/serverPages/page/editor'
import { makeDateField } from '@/widgets/serverPages/page/fields'
import { showHints } from '@/widgets/serverPages/page/hints'
import { guide, isSlip } from '@/widgets/serverPages/page/limits'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { flagOf, showParts } from '../../pageParts'
import { DateChain, earlyDates } from './DateChain'

const checkBoxes = {
  GFC_InitialOrder: 'Initial Order',
  GFC_ReOrder: 'Reorder',
  GFC_PlannedOrder: 'Planned Order',
  CShareUseSalesTracking: 'Tracking Cookie Share Sales ',
}

/** A choice can't be changed while one of the server's flags says this. */
const locks: [choice: string, flag: string, says: boolean][] = [
  ['InitialOrderGirls', 'HasOrders', true],
  ['HasEarlyRecognitionPlan', 'DisableEarlyRecognitionPlanOption', true],
  ['OnlineMarketingEnabled', 'CanEditOnlineMarketing', false],
]

/** Brings the server's page of preferences to life: its choices, what they show and hide, its dates and its locks. */
export class PreferencesPage {
  /**
   * Stays empty until makeDates runs, and the rule for early recognition relies on that when it is
   * first applied.
   */
  private readonly dates = new Map<string, Editor>()

  constructor(private readonly page: ServerPage) {}

  dress() {
    this.makeChoices()
    this.makeCheckBoxes()
    // After the switches: one that is off from the start leaves the stored dates alone.
    this.makeDates()
    for (const count of this.page.all<HTMLInputElement>('#PlannedOrdersPerWeek')) keepSelected(count)
    this.lock()
    showHints(this.page, '.tooltip')
  }

  private makeChoices() {
    const { page } = this
    for (const group of page.all('div.radiogroup')) {
      makeRadioButtonField([...group.querySelectorAll<HTMLInputElement>('input[type=radio]')])
    }
    for (const prefix of ['TroopPlannedOrderDue', 'CupboardPlannedOrderDue']) {
      // One for each prefix, so that a change of the troop's type can't bring back what the
      // cupboard's has emptied.
      const emptied = new FilledIn()
      this.choice(`${prefix}DateTypeId`, type => this.showDueDate(prefix, Number.parseInt(type, 10), emptied))
    }
    this.switch('PlannedOrderEnabled', isOn => showParts(page, isOn, 'plannedOrderTroop', 'plannedOrderCupboard'))
    const hasCardKeys = flagOf(page, 'CreditCardKeysVerified') === true
    this.switch('OnlineMarketingEnabled', (isOn) => {
      showParts(page, isOn, 'divStartDate', 'divEndDate', 'troopDirectShipEnabledSettings', 'girlPaymentSettings')
      // Without verified keys the card settings are hidden whatever the switch says. With them,
      // turning marketing on shows the settings, and turning it off leaves this block as it is.
      if (isOn || !hasCardKeys) showParts(page, hasCardKeys, 'creditCardEnabledSettings')
    })
    this.switch('CreditCardEnabled', isOn =>
      showParts(page, isOn, 'socialLinkGirlDeliveryEnabledSettings', 'virtualBoothEnabledSettings'))
    for (const name of ['SocialLinkGirlDeliveryEnabled', 'VirtualBoothEnabled', 'TroopDirectShipEnabled']) this.choice(name)
    const emptiedDates = new FilledIn()
    // On the first run no date editor exists yet, so a plan that is off only hides its parts.
    // Later, turning it off empties the early dates, and turning it on brings them back.
    this.switch('HasEarlyRecognitionPlan', (isOn) => {
      for (const part of page.all('.earlyRecognitionPlan')) part.hidden = !isOn
      if (isOn) emptiedDates.takeBack()
      else for (const box of earlyDates.flatMap(id => this.dates.get(id) ?? [])) emptiedDates.fill(box, { value: '' })
    })
  }

  /** Makes a group of the radio buttons with this name, and applies its rule now and after each change. */
  private choice(name: string, rule?: Changed) {
    const editor = makeRadioButtonField(this.page.all(`input[type=radio][name="${name}"]`), rule)
    // Without an editor the rule gets an empty text: a switch counts as off, and a due date type
    // becomes NaN, which hides all its blocks.
    rule?.(editor?.value ?? '')
  }

  private switch(name: string, rule: (isOn: boolean) => void) {
    this.choice(name, value => rule(value === 'true'))
  }

  /** Each of the two types has its own block; the third block belongs to both. */
  private showDueDate(prefix: string, type: number, emptied: FilledIn) {
    const isKnown = type === 1 || type === 2
    // Type 1 shows blocks 1 and 3 and empties the selects of block 2, since 3 - 1 = 2. Type 0
    // hides all three and empties the day of the week instead.
    for (const block of [1, 2, 3]) showParts(this.page, isKnown && (block === type || block === 3), prefix + block)
    const unused = isKnown ? `#${prefix}${3 - type} select` : `#${prefix}DayOfWeek`
    // What the former type emptied must come back before the new one empties its own; otherwise
    // going from 1 to 2 and back to 1 would lose the values of block 1.
    emptied.takeBack()
    for (const field of this.page.all(unused)) emptied.fill(field, { value: '' })
  }

  private makeCheckBoxes() {
    const emptied = new FilledIn()
    for (const [id, text] of Object.entries(checkBoxes)) this.checkBox(id, text)
    this.checkBox('CShareUseVirtualProgram', 'Cookie Share', value => this.showCookieShare(value === 'true', emptied))
    // Applies the stored state at once, so that a label that is off from the start is hidden and
    // not required.
    this.showCookieShare(flagOf(this.page, 'CShareUseVirtualProgram') === true, emptied)
  }

  private checkBox(id: string, text: string, changed?: Changed) {
    const [holder, field] = [this.page.find(`${id}Field`), this.page.find(id)]
    if (holder && field) checkBoxField(holder, field, text, changed)
  }

  private showCookieShare(isOn: boolean, emptied: FilledIn) {
    showParts(this.page, isOn, 'CookieShareLabelDiv')
    const label = this.page.find('CShareLabel')
    if (!label) return
    label.dataset.val = String(isOn)
    if (isOn) {
      label.dataset.valRequired = 'This field is required'
      emptied.takeBack()
    } else {
      // A label that is hidden and emptied must not be required, as the user couldn't fill it in.
      delete label.dataset.valRequired
      emptied.fill(label, { value: '' })
    }
  }

  private makeDates() {
    for (const field of this.page.all('input[alt=date-us]')) {
      // What isSlip picks out never reaches the chain, so it moves no other date.
      this.dates.set(field.id, makeDateField(field, day => isSlip(day) || chain.changed(field.id, day)))
    }
    // Built after the loop because it reads the troop dates at once, as the days to which a
    // cascade can return. The callbacks above use it, so none may run before this line. Bounds for
    // dates that this page lacks are dropped.
    const chain = new DateChain(this.dates, (id, end, day) => this.dates.has(id) && guide(this.dates.get(id)!, end, day))
  }

  /** A locked unit of measure isn't sent; a locked choice is, by its hidden field. */
  private lock() {
    const { page } = this
    if (flagOf(page, 'UOM_OrdersLocked')) for (const field of page.all('.lockOnOrder')) field.setAttribute('disabled', '')
    for (const [choice, flag, says] of locks) {
      // The comparison is strict: online marketing is locked only by a flag that reads as false,
      // not by one that merely isn't true.
      if (flagOf(page, flag) === says) page.find(`${choice}Editor`)?.setAttribute('disabled', '')
    }
  }
}
