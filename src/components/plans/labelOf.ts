import type { LoadedList } from '@/services/requests/LoadedList'

/** The label of a code, be either of them a number or its digits. */
export const labelOf = ({ entries }: LoadedList, code: unknown) =>
  entries.find(({ value }) => Number(value) === Number(code))?.text
