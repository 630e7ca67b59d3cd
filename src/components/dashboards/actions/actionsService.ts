/*
 * Fetches the kinds of action item and the contacts for a chosen kind. Troop and cupboard entries
 * come back in one shape with optional fields, so a reader has to look at which fields are filled.
 */
import type { Sparse } from '@/widgets/dashboard/dashboardEntries'
import { getList, getRecord } from '@/widgets/dashboard/dashboardService'

export interface ActionItemType { code: string, label: string }
export type ContactPerson = Sparse<Record<'first_name' | 'last_name' | 'email' | 'phone', string>>

export type ActionItemContact = Sparse<{
  service_unit_name: string
  service_unit_contact: ContactPerson
  troop_number: string
  troop_contact: ContactPerson
  /** Above 0 in an entry about a cupboard. */
  cupboard_id: number
  cupboard_name: string
  cupboard_contact: ContactPerson
}>

export const actionsService = {
  getActionTypes: () => getList<ActionItemType>('/webapi/api/actions/type'),
  getActionsByType: (type?: string) => getRecord<ActionItemContact[]>('/webapi/api/actions/contacts', { type }),
}
