import type { GridColumn } from '@/widgets/grid/bvDataGrid'

export interface ListContact { FirstName?: string | null, LastName?: string | null, Email?: string | null }

/** The names and the e-mail address of the contact in one of a row's fields. */
export const personColumns = (field: string, width: number, prefix = ''): GridColumn<object>[] => [
  { key: `${field}.FirstName`, caption: `${prefix}First Name`, width },
  { key: `${field}.LastName`, caption: `${prefix}Last Name`, width },
  { key: `${field}.Email`, caption: 'Email' },
]
