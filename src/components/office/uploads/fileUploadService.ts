/*
 * Makes the requests behind the upload screens: one that sends a file, two that ask how its
 * processing stands, and one that lists the banks. Progress can be asked for by the upload's own
 * id or, when that is not known, by the number of its kind. Answers may be null.
 */
import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { fetchWithProgress, type Transfer } from './fetchWithProgress'

export interface UploadStartResult { IsValid: boolean, Id?: number, Message?: string | null }

export interface UploadCounts {
  ItemCount: number
  SuccessCount: number
  FailedCount: number
  DuplicateCount: number
  OtherErrors: number
  ExistsInBiscovaCount: number
  GirlsAddedCount: number
  GirlsUpdated: number
}

export interface UploadStatus extends UploadCounts {
  Id: number
  Completed: boolean
  /** 0 to 100; 0 while it is queued. */
  Progress: number
  Success?: boolean
  Results?: string | null
  FileName?: string | null
}

export const fileUploadService = {
  sendFile(target: string, file: File, transfer: Transfer) {
    const form = new FormData()
    form.append('files[]', file)
    // The transfer takes the place of the usual carrier, so that onProgress hears of the bytes
    // sent and the signal can abort the request.
    return dataService.post<UploadStartResult | null>(target, form, { via: fetchWithProgress(transfer), quiet: true })
  },
  getUploadStatus: (id: number) => dataService.get<UploadStatus | null>(path`upload/status?id=${id}`),
  getLastUploadStatus: (typeId: number) => dataService.get<UploadStatus | null>(path`upload/latest_update?uploadTypeId=${typeId}`),
  getBanks: () => dataService.get<Choice[] | null>('masterdata/banks'),
}
