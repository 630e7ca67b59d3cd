/*
 * Describes, as plain data, what sets one upload apart from another: the file it takes, where it
 * is sent, with which query, and which counts are reported afterwards. Kinds are built by
 * spreading a file type and reusing shared count lines, so a change to a shared line shows in
 * several of them. Count fields are checked against UploadCounts, which makes a misspelt one a
 * type error.
 */
import type { UploadCounts } from './fileUploadService'

/** A line of the statistics; "sub" stands indented under the errors. */
export type CountLine = [label: string, field: keyof UploadCounts, sub?: 'sub']

export interface UploadKind {
  mimeType: string
  selectLabel: string
  target: string
  /**
   * bindUploadPage writes the state of the notification box into notify, but just where that key
   * is already present. A kind without it ignores the box.
   */
  query?: Record<string, string>
  /** By it, an upload that is still being processed is found again. */
  typeId?: number
  /** The screen's page, where the server makes it. */
  page?: string
  counts: CountLine[]
}

const csv = { mimeType: 'text/csv', selectLabel: 'Select a .csv file ' }
/**
 * An ending serves here as the type. troopbankinfoupload names the full type after spreading this,
 * and the later value wins.
 */
const xlsx = { mimeType: '.xlsx', selectLabel: 'Select a .xlsx file ' }

const totals: CountLine[] = [
  ['Total number of records in the file:', 'ItemCount'],
  ['Number of records uploaded successfully:', 'SuccessCount'],
  ['Number of records with errors (not uploaded):', 'FailedCount'],
]
const duplicates: CountLine = ['Number of records with duplicate data:', 'DuplicateCount', 'sub']
const otherErrors: CountLine = ['Other errors:', 'OtherErrors', 'sub']
/**
 * Gives six lines: the three totals, then three indented ones. With "Troops" the fourth reads
 * "Number of Troops already in Biscova:".
 */
const countsOf = (records: string): CountLine[] =>
  [...totals, [`Number of ${records} already in Biscova:`, 'ExistsInBiscovaCount', 'sub'], duplicates, otherErrors]

/** By the names of their routes. */
export const uploadKinds = {
  troopupload: {
    ...csv,
    page: '/ported/upload/troops',
    target: '/ported/upload/uploadtroops',
    query: { notify: 'true' },
    typeId: 1,
    counts: countsOf('Troops'),
  },
  troopgirlupload: {
    ...csv,
    page: '/ported/upload/troopgirls',
    target: '/ported/upload/uploadtroopgirls',
    query: { notify: 'true' },
    typeId: 2,
    counts: [
      ['Total number of records in the file: ', 'ItemCount'],
      ['Girls added: ', 'GirlsAddedCount'],
      ['Girls updated: ', 'GirlsUpdated'],
      ['Number of records with errors: ', 'FailedCount'],
      ['Girls already in Biscova: ', 'ExistsInBiscovaCount', 'sub'],
      ['Duplicate Girls in the file: ', 'DuplicateCount', 'sub'],
      otherErrors,
    ],
  },
  achupload: { ...xlsx, target: '/ported/upload/uploadach', query: { bankid: '-1' }, typeId: 6, counts: countsOf('Transactions') },
  troopbankinfoupload: {
    ...xlsx,
    mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    page: '/ported/upload/troopbankinfos',
    target: '/ported/upload/uploadtroopbankinfos',
    typeId: 7,
    counts: [...totals, duplicates],
  },
  recognitionplanupload: {
    mimeType: 'application/pdf',
    selectLabel: 'Select a .pdf file ',
    target: '/ported/upload/uploadrecognitionplan',
    counts: [],
  },
} satisfies Record<string, UploadKind>
