/*
 * Builds the markup of a cupboard's forms. `cupboardForm` is the office's form, with district,
 * master cupboard and pick-up times; `cupboardInformation` is the shorter one for a cupboard's own
 * page. They share the parts for name, address, contact and order limit. The cupboard is optional
 * in the shared parts, so that a new one gets the same fields without values. The field ids are
 * the names that the cupboard routes read from the posted form.
 */
import { html } from 'hono/html'
import { toTimeString } from '@/services/tools/minutes'
import type { Council, Cupboard, PickUpSlot } from '../council/model'
import { formField } from '../server/ported'
import { addressFields, dayText, fields, flagText, hiddenField, optionsOrNone, personFields, section } from './formParts'

/** By the value of the limit's type. */
export const limitUnits = [undefined, 'CASES', 'PACKAGES'] as const
/**
 * Each value is an index into `limitUnits`, so the two lists must keep the same order.
 */
const limitTypes = ['No limit', 'Cases per order', 'Packages per order'].map((text, value) => ({ value, text }))

/** Every half hour from six in the morning to ten at night. */
export const halfHours = Array.from({ length: 33 }, (_, i) => 360 + i * 30)
/**
 * Minutes since midnight: 360 is 6:00, and the last of the 33 steps is 360 + 32 * 30 = 1320, which
 * is 22:00.
 */
const times = halfHours.map(value => ({ value, text: toTimeString(value) }))

const place = (cupboard?: Cupboard) => html`
  ${section('Address', ...addressFields(cupboard?.address))}
  ${section('Primary Contact', ...personFields(cupboard?.manager))}`

/**
 * Without a limit the unit is undefined, which `indexOf` finds at 0, and so "No limit" is chosen.
 * A limit in packages gives 2.
 */
const orderSettings = (cupboard?: Cupboard) => html`
  <div id="troopPlannedOrderSettingsDiv">
    ${section('Planned Orders of Troops',
      {
        id: 'TroopPlannedOrderLimitType',
        label: 'Limit',
        value: limitUnits.indexOf(cupboard?.orderLimit?.unit),
        options: limitTypes,
      },
      html`<div id="troopPlannedOrderLimitDiv">
        ${formField({ id: 'TroopPlannedOrderLimit', label: 'At most', value: cupboard?.orderLimit?.amount, mark: 'numeric' })}
      </div>`)}
  </div>`

/**
 * The id of the delete button carries all that identifies a slot, its day and both times in
 * minutes, as in `saved_5/3/2025_540_600`.
 */
const slotRow = ({ day, start, end }: PickUpSlot) => html`
  <tr>
    <td>${dayText(day)}</td><td>${toTimeString(start)}</td><td>${toTimeString(end)}</td>
    <td><div class="deleteButton" id="saved_${dayText(day)}_${start}_${end}"></div></td>
  </tr>`

/**
 * The rows of saved slots hold no inputs, so they aren't posted. The routes expect only changes,
 * in the collections `TimeSlotsToSave` and `TimeSlotsToDelete`.
 */
const slotSection = (slots: PickUpSlot[] = []) => html`
  ${section('Pick-up Times',
    html`<div class="field"><label for="avt_date">Date</label><input type="hidden" id="avt_date"><div id="avt_date_box"></div></div>`,
    { id: 'avt_start', label: 'From', options: times },
    { id: 'avt_end', label: 'Until', options: times },
    html`<button type="button" id="add_avt">Add Times</button>`)}
  <table id="timeSlotsTable">
    <thead><tr><th>Date</th><th>Start</th><th>End</th><th><span class="unseen">Remove</span></th></tr></thead>
    <tbody id="timeSlots">${slots.map(slotRow)}</tbody>
  </table>
  <div id="timeSlotsToSave"></div>
  <div id="timeSlotsToDelete"></div>`

const nameField = (cupboard?: Cupboard) => ({ id: 'Name', label: 'Cupboard Name', value: cupboard?.name, required: true })

/**
 * There is no district field here, and the routes tell a cupboard's own page from the office's
 * form by just that. Adding one would make them read master and slots from this form too.
 */
export const cupboardInformation = (cupboard: Cupboard) => html`
  <input type="hidden" id="MasterCupboard" value="${flagText(!cupboard.master)}">
  ${fields(nameField(cupboard))}${place(cupboard)}${orderSettings(cupboard)}`

/**
 * The service units offered are those of the cupboard's present district, so a new cupboard starts
 * with the empty choice alone. Its master flag starts as False.
 */
export function cupboardForm(council: Council, cupboard?: Cupboard) {
  // Only a cupboard without a master can be one, and none can be its own. This keeps the supply
  // one level deep.
  const masters = [...council.cupboards.values()].filter(other => !other.master && other !== cupboard)
  return html`
    ${fields(
      nameField(cupboard),
      {
        id: 'district',
        label: 'District',
        value: cupboard?.district.id,
        options: optionsOrNone(council.districts.values()),
        required: true,
      },
      { id: 'serviceUnit', label: 'Serves Service Unit', options: optionsOrNone(cupboard?.district.units ?? []) },
      html`<div class="field" id="MasterCupboardMC">
        <label for="MasterCupboard">Master Cupboard</label>
        ${hiddenField('MasterCupboard', flagText(cupboard && !cupboard.master))}
        <div id="MasterCupboardMCField"></div>
      </div>`,
      {
        id: 'MasterCupboardID',
        label: 'Gets Its Cookies From',
        value: cupboard?.master?.id,
        options: optionsOrNone(masters),
        required: true,
      },
    )}
    ${place(cupboard)}${orderSettings(cupboard)}${slotSection(cupboard?.slots)}`
}
