import type { StoredDocument } from '@/widgets/files/velFileUploaderService'
import type { User } from './model'
import type { Records } from './records'

export interface Document extends StoredDocument {
  name: string
  ext: string
  type: string
  bytes: Uint8Array<ArrayBuffer>
  owner: User
  /** What it belongs to, once a record was saved with it. */
  record?: { type: number, id: number }
}

declare module './model' {
  interface Council {
    /** All files that were uploaded. */
    documents: Map<number, Document>
  }
}

export const records: Records = { documents: () => new Map() }

/** A document as a record's answer lists it. */
export const documentEntry = ({ id, docguid, name, ext }: Document) => ({ id, docguid, name, ext })
