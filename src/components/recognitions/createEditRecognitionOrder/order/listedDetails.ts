/*
 * Turns the lines of an order into the list to show, by filtering on the name and then sorting by
 * one text key per row.
 */
import { fullName } from '@/filters/fullName'
import type { RecognitionOrderDetailRow } from '../../recognitionOrder'

export const SORT_BY_FIRST_NAME = '1'
export const SORT_BY_LAST_NAME = '2'

type SortKey = (row: RecognitionOrderDetailRow) => string

/**
 * The leading digit outweighs the name: an incomplete "0 ZOE" comes before a complete "1 AMY".
 */
const incompleteFirst: SortKey = row => `${row.is_complete ? 1 : 0} ${fullName(row).toUpperCase()}`
const sortKeys: Record<string, SortKey | undefined> = {
  [SORT_BY_FIRST_NAME]: row => row.first_name ?? '',
  [SORT_BY_LAST_NAME]: row => row.last_name?.toUpperCase() ?? '',
}

/** The rows whose name holds the search text, sorted by character code. */
export function listedDetails(rows: RecognitionOrderDetailRow[], search: string, sort: string | number | null) {
  // Null or an unknown choice falls back to incomplete rows first.
  const keyOf = sortKeys[sort ?? ''] ?? incompleteFirst
  // `filter` makes a new array, so sorting doesn't reorder the order's own rows.
  return rows
    .filter(row => fullName(row).toUpperCase().includes(search.toUpperCase()))
    .sort((a, b) => Number(keyOf(a) > keyOf(b)) - Number(keyOf(a) < keyOf(b)))
}
