import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import { atServer } from '@/services/requests/serverAddress'

export interface StoredDocument {
  id: number
  /** The key with which it can be downloaded. */
  docguid: string
}

export interface UploadBody {
  /** A data address. */
  content: string
  type: string
  name: string
}

export const velFileUploaderService = {
  /** No record holds the file yet, so sending it again does no harm. */
  postFileUpload: (data: UploadBody) =>
    baseRequester.invoke<StoredDocument>({ method: 'POST', url: '/webapi/api/documents', data, repeatable: true }),
  deleteFileById: (id: number) => baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/documents/${id}` }),
}

export const downloadAddress = (docguid: string) => atServer(path`/webapi/api/documents/download/${docguid}`)
