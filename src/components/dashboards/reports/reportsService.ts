/*
 * Makes the requests and addresses behind the report catalogues. Lists and descriptions are read
 * with get, favourites and the filter setting are posted as form fields, and pictures and finished
 * reports are given as addresses for the page to load.
 */
import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { atServer } from '@/services/requests/serverAddress'

export interface ReportListEntry { ReportID: number, ReportName: string }

/** The screens say in their own words what has failed. */
const post = (url: string, fields: Record<string, string>) => dataService.post(url, new URLSearchParams(fields), { quiet: true })

export const reportsService = {
  // The answer may be null, which wireReportChoice takes as an empty list.
  getReports: (id: string) => dataService.get<ReportListEntry[] | null>('/reports/Report/ReportsForCategories', { params: { id } }),
  getArchivedReports: (season: unknown, id: string) =>
    dataService.get<ReportListEntry[] | null>('/reports/ArchiveReport/ReportsForCategories', { params: { season, id } }),
  getReportInfo: (id: string) => dataService.get<{ ReportDesc?: string | null } | null>(path`/reports/Report/ReportInfo/${id}`),
  createFavorite: (ReportID: string) => post('/reports/Report/CreateFavorite', { ReportID }),
  deleteFavorite: (ReportID: string) => post('/reports/Report/DeleteFavorite', { ReportID }),
  // URLSearchParams takes strings, so true is sent as 'saveFilter=true'.
  updateSaveFilters: (isOn: boolean) => post('/ported/Report/UpdateSaveFilters', { saveFilter: String(isOn) }),
  pictureAddress: (id: string) => atServer(path`/reports/Report/Image?id=${id}`),
  finishedReportAddress: (id: string) => atServer(path`/reports/ViewReport?id=${id}`),
}
