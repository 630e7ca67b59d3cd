/*
 * Builds the server calls for one report, bound to its folder and to the route's parameters. The
 * reads go through one helper that merges the route into the query and passes the request to
 * inTime; the list reads turn a null answer into an empty array, so their callers can loop without
 * a check. A run is posted instead, with a form body that is put together from a head and the
 * filled-in fields. The returned object also gives the service its type.
 */
import { dataService } from '@/services/requests/dataService'
import { inTime } from '@/services/requests/inTime'

export interface ReportParameter {
  ParameterID: number
  Prompt: string
  /** Drop-down, multiple choice, text, check box or date. */
  HTMLType: 'D' | 'M' | 'T' | 'C' | 'DT'
  RoleLevel: number | null
  Visible: boolean
  /** A run without it asks first. */
  Interactive: boolean
  Required: boolean
}

/** -1 is "[All]"; -2 leaves a drop-down as it is. */
export interface ReportParameterOption { Val: number, Display: string }

/**
 * An array comes from a multiple choice and a string from a single field; the requests below pick
 * their keys by that difference.
 */
export type FieldValue = string | string[]
export interface PostedField { id: string, name: string, value: FieldValue }
export interface QueueAnswer { Status?: 'Success' | 'Failed', Message?: string | null }

/**
 * The index ties a field's id, name and value together: the second field is sent as
 * report_params[1][id], report_params[1][name] and so on.
 */
function reportRequest(head: Record<string, string>, fields: PostedField[]) {
  const body = new URLSearchParams(head)
  fields.forEach(({ id, name, value }, i) => {
    const key = `report_params[${i}]`
    body.append(`${key}[id]`, id)
    body.append(`${key}[name]`, name)
    // An empty array is sent as one empty string, so the field still has a value entry; ['3', '5']
    // gives two [value][] entries.
    if (typeof value === 'string' || !value.length) body.append(`${key}[value]`, String(value))
    else for (const chosen of value) body.append(`${key}[value][]`, chosen)
  })
  return body
}

/** The server calls of one report. Every query begins with the route's parameters. */
export function runnerService(folder: 'Report' | 'ArchiveReport', route: { id: unknown, season?: unknown }) {
  const reportPath = `/reports/${folder}/`
  // Spread last, a call's own parameter wins over one of the route with the same name.
  const get = <T>(name: string, params = {}) =>
    inTime(dataService.get<T | null>(reportPath + name, { params: { ...route, ...params } }))
  const getOptions = async (name: string, params: object) => await get<ReportParameterOption[]>(name, params) ?? []
  return {
    getParams: async () => await get<ReportParameter[]>('GetParams') ?? [],
    getDropDownValues: (paramid: string) => getOptions('GetDropDownValues', { paramid }),
    getFilteredDropDownValues: (paramid: string, changedparamid: string, value: FieldValue | number) => getOptions(
      'GetFilteredDropDownValues', { paramid, changedparamid, [Array.isArray(value) ? 'selectedvalue[]' : 'selectedvalue']: value }),
    searchTroop: (search: string) => get<number>('SearchTroop', { search }),
    updateReportCount: (ReportID: string) =>
      dataService.post(`${reportPath}UpdateReportCount`, undefined, { params: { ReportID }, quiet: true }),

    /** With a season, that of the archive. */
    requestReport: (report_id: string, season: number | undefined, report_format: string, fields: PostedField[]) =>
      dataService.post<QueueAnswer | null>(
        `${season ? '/reports/ArchiveReport/' : reportPath}RequestReport`,
        reportRequest({ report_id, ...(season && { season_id: String(season) }), report_format }, fields),
        { quiet: true },
      ),
  }
}

export type RunnerService = ReturnType<typeof runnerService>
