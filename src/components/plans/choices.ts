import { toItems } from '@/services/requests/dataService'
import type { LoadedList } from '@/services/requests/LoadedList'

/** The choices of a row's select. A row holds its codes as digits, also where the list has numbers. */
export const rowChoices = ({ entries }: LoadedList) => toItems(entries).map(item => ({ ...item, code: String(item.code) }))

/** The label of a code, be either of them a number or its digits. */
export const labelOf = ({ entries }: LoadedList, code: unknown) =>
  entries.find(({ value }) => Number(value) === Number(code))?.text
