/*
 * Fetches the lists of the ACH download page and posts the download itself. The ids that narrow a
 * list go as one parameter, joined by commas: [11, 12] becomes "11,12".
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Choice } from '@/services/requests/dataService'
import type { ChoiceValue } from '../choices/ChoiceList'

export interface ACHDownloadRequest {
  district_ids: ChoiceValue[]
  serviceunit_ids: ChoiceValue[]
  /**
   * Empty makes it a download for all troops.
   */
  troop_ids: ChoiceValue[]
  /** "true" for gross proceeds. */
  council_proceeds: string
  remaining_orders_percent: number
  /**
   * The start of the day in local time, written in UTC: seven hours behind UTC, 2024-02-01 becomes
   * "2024-02-01T07:00:00.000Z".
   */
  bill_cut_off_date: string
  is_send_email?: boolean
  ach_withdrawn_date?: string
  email_comments?: string
}

const masterData = (list: string, params?: Record<string, string>) =>
  baseRequester.invoke<Choice[] | null>({ method: 'GET', url: `/webapi/api/masterdata/${list}`, params })

export const downloadACHService = {
  getDistricts: () => masterData('districts'),
  getServiceUnits: (districtIds: ChoiceValue[]) => masterData('serviceunits', { districtIds: districtIds.join() }),
  getTroops: (districtIds: ChoiceValue[], serviceUnitIds: ChoiceValue[]) =>
    masterData('troops', { serviceUnitIds: serviceUnitIds.join(), districtIds: districtIds.join() }),
  /** Asked for as a page, so that the file's text comes unread, whatever it looks like. */
  postACHDownloadRequest: (data: ACHDownloadRequest) =>
    baseRequester.invoke<string>({ method: 'POST', url: '/webapi/api/ach/ach_download', data, page: true }),
}
