/*
 * Builds the HTML form on which the office edits the season's preferences. It knows nothing of the
 * council: `valueOf` gives the text for a field's id, and the small helpers turn ids and labels
 * into date fields, choices, radio buttons and hidden fields. The ids are therefore a contract
 * with the code that reads and saves the values. The last statement puts the sections together in
 * the order in which they are shown.
 */
import { html } from 'hono/html'
import type { Field } from '../server/ported'
import { formField } from '../server/ported'
import { fields, flagText, hiddenField, screenForm, section } from './formParts'
import { transferKinds } from './preferenceFields'

const options = (texts: Record<string, string>) => Object.entries(texts).map(([value, text]) => ({ value, text }))
/**
 * The empty choice comes first and stands for a value not set; the others count from 1. So Sunday
 * is '1' and Tuesday '3', and a text put in between would change the meaning of saved values.
 */
const numbered = (...texts: string[]) =>
  [{ value: '', text: '' }, ...texts.map((text, i) => ({ value: String(i + 1), text }))]

const units = options({ CASES: 'Cases', PACKAGES: 'Packages', CASES_PACKAGES: 'Cases and packages' })
const weekdays = numbered('Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday')
/**
 * The keys are posted as text and stored as a number, and 1 comes back as '1', which selects
 * "Warn".
 */
const owingRules = options({ 0: 'Do nothing', 1: 'Warn', 2: 'Block its orders' })
/**
 * The keys end the ids of the dates by level, so they must be the same as the keys of `levels` in
 * the preference fields. The texts are for the labels alone.
 */
const levels = { Troop: 'Troop', ServiceUnit: 'Service Unit', District: 'District', Council: 'Council' }
const parties: Record<string, string> = { g: 'Girl', t: 'Troop', c: 'Cupboard' }

/** The form of the council's preferences. `flags` are what the app reads and the user can't change. */
export function preferencePage(valueOf: (id: string) => string, flags: Record<string, boolean>) {
  // The id serves for the look-up too, so a misspelt one shows up as an empty field and not as an
  // error. `more` is spread last and can replace the value.
  const field = (id: string, label: string, more: Partial<Field> = {}): Field => ({ id, label, value: valueOf(id), ...more })
  const date = (id: string, label: string, hint?: string) => field(id, label, { mark: 'date-us', hint })
  const unit = (kind: string, label: string) => field(`UOM_${kind}`, label, { options: units, group: 'lockOnOrder' })
  // 'InitialOrderDueby' and 'Order Due' give four dates, from InitialOrderDuebyTroop, labelled
  // "Troop Order Due", up to the council's. The hint stands at the first one only.
  const byLevel = (prefix: string, what: string) => Object.entries(levels).map(([level, name]) =>
    date(prefix + level, `${name} ${what}`, level === 'Troop' ? 'Each higher level follows two days after the one below.' : undefined))
  // The value travels in the hidden field, which is posted whether it says yes or no, while an
  // unchecked box would post nothing. The div is left empty, as a place found by its id.
  const checkBox = (id: string) => html`<div>${hiddenField(id, valueOf(id))}<div id="${id}Field"></div></div>`

  // The first button has the bare name as its id, so that the label's `for` finds it; the next
  // ones end in 1, 2 and so on. Values are compared without regard to case, because both 'true'
  // and 'True' are stored. If none matches, no button is checked. Passing undefined for the
  // choices gives Yes and No.
  const radios = (name: string, label: string, choices = options({ True: 'Yes', False: 'No' }), className = '') => html`
    <div class="field ${className}">
      <label for="${name}">${label}</label>
      ${choices.map(({ value, text }, i) => html`<input type="radio" id="${name}${i || ''}" name="${name}" value="${value}"
        ${value.toLowerCase() === valueOf(name).toLowerCase() ? 'checked' : ''}><label>${text}</label>`)}
    </div>`

  // The wrappers are numbered by position: 1 for days, 2 for weeks, 3 for the weekday. The first
  // two agree with the values of "Days ahead" and "Weeks ahead", so the order of the list matters.
  const plannedOrderDue = (who: string) => html`
    <div id="plannedOrder${who}">
      ${radios(`${who}PlannedOrderDueDateTypeId`, `${who} orders are due`, options({ 0: 'Any time', 1: 'Days ahead', 2: 'Weeks ahead' }))}
      ${fields(...[
        field(`${who}PlannedOrderDueDays`, `${who}: days before the pick-up`, { options: numbered('1', '2', '3', '4', '5') }),
        field(`${who}PlannedOrderDueWeeks`, `${who}: weeks before the pick-up`, { options: numbered('1', '2') }),
        field(`${who}PlannedOrderDueDayOfWeek`, `${who}: last day of the week to order`, { options: weekdays }),
      ].map((block, i) => html`<div id="${who}PlannedOrderDue${i + 1}">${formField(block)}</div>`))}
    </div>`

  // The flags have an id but no name, so a browser doesn't post them. With a name they would reach
  // the save route, which would store them among the other preferences.
  return screenForm('council', '/ported/councilpreferences/save', [
    ...Object.entries(flags).map(([id, isOn]) => html`<input type="hidden" id="${id}" value="${flagText(isOn)}">`),
    section('Season', date('SalesSeasonBegin', 'Sale Begins', 'From this day on, orders can be made.'),
      date('BeginCookieDeliveryStations', 'Deliveries Begin'), date('EndCookieDeliveryStations', 'Deliveries End'),
      radios('InitialOrderGirls', 'Initial orders by girl', undefined, 'radiogroup')),
    section('Initial Orders', ...byLevel('InitialOrderDueby', 'Order Due'), date('InitialOrderDuebyCupboard', 'Cupboard Order Due')),
    section('End of the Sale', ...byLevel('SalesSeasonEnd', 'Sale Ends')),
    section('Planned Orders', radios('PlannedOrderEnabled', 'Planned orders'), field('PlannedOrdersPerWeek', 'Most orders a week'),
      field('FundOwingDisplayWarning', 'When a troop owes money', { options: owingRules })),
    plannedOrderDue('Troop'),
    plannedOrderDue('Cupboard'),
    section('Online Sales', radios('OnlineMarketingEnabled', 'Online marketing'),
      html`<div id="divStartDate">${formField(date('OnlineMarketingStart', 'Marketing Begins'))}</div>`,
      html`<div id="divEndDate">${formField(date('OnlineMarketingEnd', 'Marketing Ends'))}</div>`,
      html`<div id="troopDirectShipEnabledSettings">${radios('TroopDirectShipEnabled', 'Troop direct ship')}</div>`,
      html`<div id="girlPaymentSettings">${radios('GirlPaymentAllowed', 'Girls take payments', undefined, 'radiogroup')}</div>`,
      html`<div id="creditCardEnabledSettings">${radios('CreditCardEnabled', 'Card payments')}</div>`,
      html`<div id="socialLinkGirlDeliveryEnabledSettings">${radios('SocialLinkGirlDeliveryEnabled', 'Girl delivery by link')}</div>`,
      html`<div id="virtualBoothEnabledSettings">${radios('VirtualBoothEnabled', 'Virtual booths')}</div>`),
    section('Donations', checkBox('CShareUseVirtualProgram'), checkBox('CShareUseSalesTracking'),
      html`<div id="CookieShareLabelDiv">${formField(field('CShareLabel', 'Name of the program', { required: true }))}</div>`),
    section('Gluten-Free Cookies', ...['GFC_InitialOrder', 'GFC_ReOrder', 'GFC_PlannedOrder'].map(checkBox)),
    section('Early Recognition Orders', radios('HasEarlyRecognitionPlan', 'Early recognitions')),
    html`<div class="earlyRecognitionPlan">
      ${fields(date('BeginEarlyRecognition', 'Early Orders Begin'), ...byLevel('EndEarlyRecognitionOrderby', 'Early Order Due'))}
    </div>`,
    section('Main Recognition Orders', date('BeginRecognitionOrder', 'Main Orders Begin'),
      ...byLevel('EndRecognitionOrderby', 'Main Order Due')),
    section('Units of Measure', unit('TroopInitialOrder', 'Troop Initial Order'), unit('CupboardInitialOrder', 'Cupboard Initial Order'),
      unit('Restock', 'Restock'), unit('Damaged', 'Damaged'), unit('VirtualCookieShare', 'Virtual Cookie Share'),
      ...transferKinds.map(kind => unit(kind, `${parties[kind[0]!]} to ${parties[kind[2]!]}`))),
    html`<div id="popupContainer"></div>`,
  ])
}
