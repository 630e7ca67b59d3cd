/*
 * Answers the report catalogue, the report pages and the calls of the report runner, for this
 * season and, under the archive paths, for the last one. A request first goes through reader,
 * which turns girls away, and then through reportOf, which searches the reports open to the acting
 * role. The submitted fields become a Criteria, the report's lines turn that into rows, and the
 * rows leave as an HTML table, a CSV download or the output of a job. What a user has chosen is
 * kept in council.reportSettings, while ordered output is read back from council.jobs.
 */
import type { Context } from 'hono'
import type { QueueAnswer } from '@/components/dashboards/reports/runner/runnerService'
import { entityOf } from '../../council/names'
import { submitJob } from '../../office/jobRecords'
import { acting, found, mayNot, type Env } from '../../server/guard'
import type { Subject } from '../../server/subject'
import { Criteria, roleLevels } from './criteria'
import { cataloguePage, detailPage, outputPage, previewPicture, seasonPage, seasonsPage, tableOf } from './reportPages'
import { reportsFor, type Line, type Report } from './reports'

type Asked = Context<Env>

/**
 * Each cell is quoted and its own quotes are doubled, so commas and line breaks inside a cell
 * don't split it. A cell holding 5" box becomes "5"" box".
 */
const toCsv = (lines: Line[]) => lines.map(line => line.map(cell => `"${String(cell).replaceAll('"', '""')}"`).join(',')).join('\r\n')
const formOf = async (c: Asked) => new URLSearchParams(await c.req.text())
const download = (c: Asked, name: string, csv: string) =>
  c.body(csv, 200, { 'Content-Type': 'text/csv; charset=utf-8', 'Content-Disposition': `attachment; filename="${name}.csv"` })

/** The fields of a request to queue a report, as a plain form has them. */
function queuedFields(request: URLSearchParams) {
  // Joins each value to the name that was sent beside it: report_params[0][name]=troop with
  // report_params[0][value]=12 becomes troop=12. Several values of one entry are appended under
  // the same name, so none is lost.
  const fields = new URLSearchParams()
  for (const [key, value] of request) {
    const [, entry] = /^(report_params\[\d+\])\[value\]/.exec(key) ?? []
    if (entry) fields.append(request.get(`${entry}[name]`) ?? '', value)
  }
  return fields
}

/** The catalogues and the reports, of this season and of the last one. */
export const routes: Subject = (app, council) => {
  // Worked out once, when the routes are registered: with the clock in 2025 it is 2024.
  const lastSeason = council.now().getFullYear() - 1
  // The paths spell this word both in small letters and as ArchiveReport, so the test ignores
  // case.
  const isArchive = (c: Asked) => /archivereport/i.test(c.req.path)
  const reader = (c: Asked) => (acting(c).girl ? mayNot() : acting(c))
  const reportsOf = (c: Asked) => reportsFor(reader(c), isArchive(c))
  // The search covers just what reportsOf gives, so a report of the other season, or one closed to
  // a cupboard, is treated like an id that doesn't exist. A missing id becomes NaN, which equals
  // no report's id.
  const reportOf = (c: Asked, id: unknown = c.req.query('id')) => found(reportsOf(c).find(report => report.id === Number(id)))
  // The list holds a single season, so any other year, or none, leaves found with undefined.
  const seasonOf = (c: Asked) => found([lastSeason].find(season => season === Number(c.req.query('season'))))
  const criteriaOf = (c: Asked, fields = new URLSearchParams()) => new Criteria(council, reader(c), fields)

  // Makes the settings at a user's first visit and returns the stored object itself, so callers
  // change it in place and needn't put it back.
  function settingsOf(c: Asked) {
    const { user } = reader(c)
    if (!council.reportSettings.has(user)) council.reportSettings.set(user, { favourites: new Set(), savesCriteria: false })
    return council.reportSettings.get(user)!
  }

  // The report is worked out at once and its CSV is stored with the job. This comes before the
  // mail and the job, so a report that throws leaves neither behind. The criteria are read with
  // the role of this request, and the job belongs to its user.
  function queue(c: Asked, report: Report, fields: URLSearchParams) {
    const { user } = reader(c)
    const output = toCsv([report.headings, ...report.lines(criteriaOf(c, fields))])
    council.mail.push({ to: user.email, subject: `${report.name} is ready`, text: 'You can download it now.', link: '#/batchjobs' })
    return submitJob(council, { name: report.name, type: isArchive(c) ? 'Process Archive Reports' : 'Process Reports', user, output })
  }

  // The cookie is named after the acting entity and not after the user, so a user with two roles
  // has separate criteria for each. An empty text blanks what was kept.
  const keepCriteria = (c: Asked, saved: string) =>
    c.header('Set-Cookie', `${entityOf(council, reader(c)).id}=${saved}; Path=/; SameSite=Lax`)

  app.get('/reports/report/index', (c) => {
    const settings = settingsOf(c)
    const page = cataloguePage(reportsOf(c), settings)
    // Has to follow cataloguePage, which gets this same object and would otherwise find no
    // finished job to offer.
    settings.finishedJob = undefined
    return c.html(page)
  })
  // Calling reader matters here for its check alone; the page itself needs no role.
  app.get('/reports/archivereport', c => reader(c) && c.html(seasonsPage(lastSeason)))
  app.get('/reports/archivereport/season', c => c.html(seasonPage(seasonOf(c), reportsOf(c))))
  app.on('GET', ['/reports/report/detail', '/reports/archivereport/detail'], c =>
    c.html(detailPage(reportOf(c), roleLevels[reader(c).name], isArchive(c) ? seasonOf(c) : undefined)))

  app.get('/reports/Report/ReportInfo/:id', c => c.json({ ReportDesc: reportOf(c, c.req.param('id')).about }))
  app.get('/reports/Report/Image', async c => c.body(String(await previewPicture(reportOf(c))), 200, { 'Content-Type': 'image/svg+xml' }))

  // The second words are the names of the Set's own methods. Adding a favourite twice or deleting
  // one that isn't there changes nothing, and reportOf has already refused ids the reader can't
  // see.
  for (const [name, change] of [['CreateFavorite', 'add'], ['DeleteFavorite', 'delete']] as const) {
    app.post(`/reports/Report/${name}`, async (c) => {
      settingsOf(c).favourites[change](reportOf(c, (await formOf(c)).get('ReportID')).id)
      return c.body(null, 204)
    })
  }

  // Any value but "true" switches saving off. The cookie is blanked either way, so switching it on
  // starts without old criteria.
  app.post('/ported/Report/UpdateSaveFilters', async (c) => {
    settingsOf(c).savesCriteria = (await formOf(c)).get('saveFilter') === 'true'
    keepCriteria(c, '')
    return c.body(null, 204)
  })

  app.get('/reports/ViewReport', (c) => {
    // Both the id and the user must match, so somebody else's job is answered like a missing one.
    const { name, output = '' } = found(council.jobs.find(({ id, user }) => id === Number(c.req.query('id')) && user === reader(c).user))
    return download(c, name, output)
  })

  // The same handlers serve both roots; isArchive tells from the path which season's reports they
  // work on.
  for (const root of ['/reports/Report', '/reports/ArchiveReport']) {
    app.get(`${root}/ReportsForCategories`, c => c.json(reportsOf(c)
      .filter(({ group }) => group === Number(c.req.query('id')))
      .map(({ id, name }) => ({ ReportID: id, ReportName: name }))))

    app.get(`${root}/GetParams`, c => c.json(reportOf(c).parameters))
    app.get(`${root}/GetDropDownValues`, c => c.json(criteriaOf(c).optionsOf(Number(c.req.query('paramid')))))

    app.get(`${root}/GetFilteredDropDownValues`, (c) => {
      // The chosen values may come with or without brackets in their name. Each is paired with the
      // parameter that changed, so parameter 3 with values 7 and 9 gives Criteria the fields 3=7
      // and 3=9, on which the options of the asked parameter can depend.
      const values = c.req.queries('selectedvalue[]') ?? c.req.queries('selectedvalue') ?? []
      const changed = new URLSearchParams(values.map(value => [c.req.query('changedparamid') ?? '', value]))
      return c.json(criteriaOf(c, changed).optionsOf(Number(c.req.query('paramid'))))
    })

    // Looks for the exact number, trimmed, among the troops of criteria without fields, and
    // answers -1 if there is none.
    app.get(`${root}/SearchTroop`, c =>
      c.json(criteriaOf(c).troops.find(({ number }) => number === c.req.query('search')?.trim())?.id ?? -1))
    // Nothing is counted: the call checks the role and gets an empty answer.
    app.post(`${root}/UpdateReportCount`, c => reader(c) && c.body(null, 204))

    app.post(`${root}/DisplayReport`, async (c) => {
      const [report, fields] = [reportOf(c), await formOf(c)]
      const criteria = criteriaOf(c, fields)
      const lines = report.lines(criteria)
      // Set before either answer is made, so the cookie goes out with the download as well as with
      // the page.
      if (settingsOf(c).savesCriteria) keepCriteria(c, criteria.saved)
      if (fields.get('typeselected') === '4') return download(c, report.name, toCsv([report.headings, ...lines]))
      return c.html(outputPage(report.name, tableOf(report.headings, lines)))
    })

    app.post(`${root}/OrderReport`, async (c) => {
      const report = reportOf(c)
      // Remembers the job so that the next catalogue page can offer it. RequestReport below queues
      // in the same way but leaves this setting alone.
      settingsOf(c).finishedJob = queue(c, report, await formOf(c)).id
      return c.html(outputPage(report.name, 'Your report is being made. You will find it under Reports.'))
    })

    app.post(`${root}/RequestReport`, async (c) => {
      // Here the report's id is in the form and not in the address, so it is passed to reportOf by
      // hand.
      const request = await formOf(c)
      queue(c, reportOf(c, request.get('report_id')), queuedFields(request))
      return c.json<QueueAnswer>({ Status: 'Success' })
    })
  }
}
