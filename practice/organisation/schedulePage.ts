/*
 * Draws the form for a delivery station's weekly hours and reads the posted form back into a week.
 * `schedulePage` and `postedWeek` share nothing but the station and the names of the fields, which
 * start with the day, so a name must be changed in both. Times are minutes in the station and
 * clock texts in the form. Once a station has appointments the page says that it can't be edited,
 * and `postedWeek` keeps to that by itself, whatever was posted.
 */
import { html } from 'hono/html'
import { toMinutes, toTimeString } from '@/services/tools/minutes'
import type { Station, StationDay } from '../council/model'
import type { Markup } from '../server/ported'
import { halfHours } from './cupboardPage'
import { flagText, type Posted } from './formParts'

/**
 * The position is the index into station.week, so Sunday must be first there too.
 */
const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday']
/**
 * Noon, at 12 times 60 minutes, with no length: it fills the fields of a break that the day
 * doesn't have yet.
 */
const noBreak = { start: 720, end: 720 }
const breakNumbers = (station: Station) => Array.from({ length: station.breaks }, (_, i) => i)

/** A station's week: a column for each day. */
export function schedulePage(station: Station) {
  type Cell = (hours: StationDay, day: string, label: string) => Markup
  const row = (title: string, cell: Cell) => html`
    <tr>
      <th scope="row">${title}</th>
      ${weekdays.map((day, i) => html`<td dow="${day}">${cell(station.week[i]!, day, `${day} ${title}`)}</td>`)}
    </tr>`
  // The options have no value of their own, so the text shown is posted, and toMinutes must be
  // able to read it. Minutes that are not in halfHours leave no option selected.
  const time = (name: string, label: string, minutes: number, marks: Markup) => html`
    <select name="${name}" aria-label="${label}" ${marks}>
      ${halfHours.map(option => html`<option ${option === minutes ? 'selected' : ''}>${toTimeString(option)}</option>`)}
    </select>`
  const number = (id: string, label: string, value: number, kind: string) =>
    html`<label class="unseen" for="${id}">${label}</label><input id="${id}" name="${id}" class="${kind}" value="${value}">`
  // Names count breaks from 0 and labels from 1: place 0 gives MondayBreak0start, labelled "Monday
  // Break 1 starts".
  const breakRow = (place: number, end: 'start' | 'end') => row(`Break ${place + 1} ${end}s`, ({ breaks }, day, label) =>
    time(`${day}Break${place}${end}`, label, (breaks[place] ?? noBreak)[end], html`brkdow="${day}" brk="${place}" ${end}`))

  return html`
    <form action="/ported/deliverystation/schedule?id=${station.id}" method="post">
      <h3>Schedule of ${station.name}</h3>
      <input type="hidden" id="MaximumLanes" value="${station.maximumLanes}">
      <input type="hidden" id="CanEdit" value="${flagText(!station.hasAppointments)}">
      <table class="grid">
        <thead><tr><th><span class="unseen">Setting</span></th>${weekdays.map(day => html`<th scope="col">${day}</th>`)}</tr></thead>
        <tbody>
          ${row('Open', ({ open }, day, label) =>
            html`<input type="checkbox" class="warehouseopen" name="${day}Open" aria-label="${label}" ${open ? 'checked' : ''}>`)}
          ${row('First Appointment', ({ first }, day, label) => time(`${day}First`, label, first, html`hrdow="${day}" start`))}
          ${row('Last Appointment', ({ last }, day, label) => time(`${day}Last`, label, last, html`hrdow="${day}" end`))}
          ${breakNumbers(station).flatMap(place => [breakRow(place, 'start'), breakRow(place, 'end')])}
          ${row('Minutes Each', ({ length }, day, label) => number(`${day}Length`, label, length, 'apptlength'))}
          ${row('Lanes', ({ lanes }, day, label) => number(`${day}Lanes`, label, lanes, 'lane'))}
        </tbody>
      </table>
      <div class="buttons">
        <button type="button" class="btn" data-click="schedule.cancel()">Cancel</button>
        <button id="btnSave" class="btn btn-primary" data-click="schedule.save()">Save</button>
      </div>
    </form>`
}

/** Of a station with appointments, only the lanes count. */
export const postedWeek = (station: Station, form: Posted) => weekdays.map((day, i): StationDay => {
  const before = station.week[i]!
  const lanes = Number(form[`${day}Lanes`])
  const time = (name: string) => toMinutes(form[day + name] ?? '')
  // Lanes can be added but not taken away: with 3 before, a posted 2 leaves 3 and a posted 5 gives
  // 5.
  if (station.hasAppointments) return { ...before, lanes: Math.max(lanes, before.lanes) }
  // A browser posts a checkbox only when it is checked, so the presence of the name tells whether
  // the day is open. A length that is empty or 0 keeps the earlier one. The result is a new week,
  // and the station itself isn't changed here.
  return {
    open: `${day}Open` in form,
    first: time('First'),
    last: time('Last'),
    breaks: breakNumbers(station).map(place => ({ start: time(`Break${place}start`), end: time(`Break${place}end`) })),
    length: Number(form[`${day}Length`]) || before.length,
    lanes,
  }
})
