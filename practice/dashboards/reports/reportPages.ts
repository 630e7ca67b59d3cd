/*
 * Builds the HTML for choosing, starting and showing reports. The functions hold no state and read
 * nothing themselves: the caller passes in the reports, settings and lines. The html template
 * escapes inserted values but takes over nested html pieces as markup, which is why the pages are
 * put together from smaller templates and not from plain strings. Many element ids double as data,
 * carrying a report's id or a setting.
 */
import { html } from 'hono/html'
import type { ReportSettings } from './reportRecords'
import { groups, type Line, type Report } from './reports'

/**
 * Shared by the catalogue and the season page. A group appears once, however many of its reports
 * are passed in. The list of reports goes out empty and the button disabled.
 */
const groupChoice = (reports: Report[]) => html`
  <div class="fields">
    <div>
      <label for="ReportGroups">Report Group</label>
      <select id="ReportGroups">
        <option value="">Choose a group</option>
        ${[...new Set(reports.map(({ group }) => group))].map(id => html`<option value="${id}">${groups[id]}</option>`)}
      </select>
    </div>
  </div>
  <label for="Reports">Report</label>
  <select id="Reports" size="4"></select>
  <button type="button" id="ViewReport" class="btn-primary" disabled>View Report</button>`

/**
 * The button's id carries the report's id: report 12 gets "12_remove".
 */
const favourite = ({ id, name }: Report) => html`
  <tr>
    <td><p><a href="#/report?id=${id}">${name}</a></p></td>
    <td><button type="button" class="RemoveFav" id="${id}_remove" aria-label="Remove ${name}">Remove</button></td>
  </tr>`

/**
 * Favourites are picked from the reports passed in, so they follow that order, and one that isn't
 * among them isn't shown. Without a finished job the hidden field is empty.
 */
export const cataloguePage = (reports: Report[], { favourites, savesCriteria, finishedJob }: ReportSettings) => html`
<div id="main">
  ${groupChoice(reports)}
  <button type="button" id="Favorites">Add to Favorites</button>
  <button type="button" id="preview">Preview</button>
  <button type="button" id="reportInfo">Description</button>
  <div id="popupContainer"></div>
  <h4>My Favorites</h4>
  ${favourites.size ? html`<table>${reports.filter(({ id }) => favourites.has(id)).map(favourite)}</table>` : html`<p>None yet.</p>`}
  <label><input type="checkbox" ${savesCriteria ? 'checked' : ''}> Remember my criteria</label>
  <input type="hidden" id="ReportToOpen" value="${finishedJob ?? ''}">
</div>`

/**
 * One season is on offer, and its number serves as both value and label.
 */
export const seasonsPage = (season: number) => html`
<p>The reports of a season are kept after it has ended. Choose one to see its reports.</p>
<div class="fields">
  <div>
    <label for="Season">Season</label>
    <select id="Season"><option value="">Choose a season</option><option value="${season}">${season}</option></select>
  </div>
</div>`

export const seasonPage = (season: number, reports: Report[]) => html`<h2>Season ${season}</h2>${groupChoice(reports)}`

/**
 * One page serves current and archived reports; a season makes it an archived one, which changes
 * both addresses and the archive flag.
 */
export function detailPage(report: Report, userLevel: number, season?: number) {
  const address = (name: string) =>
    (season ? `/reports/ArchiveReport/${name}?id=${report.id}&season=${season}` : `/reports/Report/${name}?id=${report.id}`)
  // Each key becomes the id of a hidden input in the form, so renaming a key changes the page's
  // markup. These inputs have no name and are therefore not sent when the browser submits the
  // form.
  const values = {
    ReportID: report.id,
    ReportGroupID: report.group,
    UserRoleLevel: userLevel,
    IsLongRunningReport: report.isLongRunning ? 1 : 0,
    IsArchiveReport: season ? 'True' : '',
    DisplayReportUrl: address('DisplayReport'),
    RequestReportUrl: address('OrderReport'),
  }
  // Without a season the template prints nothing after the report's name. The element Main goes
  // out empty.
  return html`
<form method="post">
  <h2>${report.name} ${season}</h2>
  <p>${report.about}</p>
  ${Object.entries(values).map(([id, value]) => html`<input type="hidden" id="${id}" value="${value}">`)}
  <div id="Main"></div>
  <div class="fields">
    <div>
      <label id="ViewTypeLabel" for="typeselected">Format</label>
      <select id="typeselected" name="typeselected"><option value="1">To print</option><option value="4">Spreadsheet</option></select>
    </div>
  </div>
  <button type="submit" id="btnViewReport">Run</button>
  <button type="button" id="btnReset">Reset</button>
  <button type="button" id="btnBack">Back</button>
</form>`
}

/** A page of its own, outside the app. */
export const outputPage = (title: string, content: unknown) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 2em; font-family: sans-serif }
  table { border-collapse: collapse }
  th, td { padding: .4em 1em; border-bottom: 1px solid #ccc; text-align: left }
</style>
<h1>${title}</h1>
${content}
</html>`

/**
 * Cells are matched to headings by position alone, so a line must have its cells in the order of
 * the headings. Without lines, the row of headings remains.
 */
export const tableOf = (headings: string[], lines: Line[]) => html`
<table>
  <tr>${headings.map(heading => html`<th>${heading}</th>`)}</tr>
  ${lines.map(line => html`<tr>${line.map(cell => html`<td>${cell}</td>`)}</tr>`)}
</table>`

/**
 * Draws the name and headings above four blank bars and needs no report data. The bars are 14 high
 * and 24 apart; the last ends at 142, within the height of 150.
 */
export const previewPicture = ({ name, headings }: Report) => html`
<svg xmlns="http://www.w3.org/2000/svg" width="288" height="150" font-family="sans-serif">
  <text y="16" font-weight="bold">${name}</text>
  <text y="42" font-size="9">${headings.join(' · ')}</text>
  ${[56, 80, 104, 128].map(y => html`<rect y="${y}" width="288" height="14" fill="#f3eee4"/>`)}
</svg>`
