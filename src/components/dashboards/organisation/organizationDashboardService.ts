/*
 * Gathers what an organisation's dashboard asks of the server into one object: the season
 * service's members, some calls of the shared dashboard service, and two requests of its own, for
 * action counts and inventory.
 */
import type { Id } from '@/services/vocabulary/id'
import type { Figures, Sparse } from '@/widgets/dashboard/dashboardEntries'
import { dashboardService, getList, getRecord } from '@/widgets/dashboard/dashboardService'
import { seasonService } from '../seasonService'

export interface ActionItemCount { type: string, title: string, number: number | null }

export type InventoryEntry = { id: Id } & Figures<'ordered' | 'sold' | 'donated' | 'last_year_sold'>
/**
 * Shared by the organisation and its subordinates, so one way of reading the figures fits both.
 */
export type Holdings = Sparse<{ cookies: InventoryEntry[], cookie_share: InventoryEntry[] }>

export type Subordinate = { id: number } & Holdings & Sparse<{ name: string, type: string, subordinates_type: string, goal: number }>

export type OrganizationInventory = Holdings & Sparse<{
  organization_name: string
  organization_type: string
  organization_subordinates_type: string
  subordinates: Subordinate[]
}>

/**
 * The season's members are spread in first, so a later one of the same name would replace them.
 */
export const organizationDashboardService = {
  ...seasonService,
  // Wrapped, so that the kind of message is fixed here and not left to the caller.
  getVolunteerMessages: () => dashboardService.getMessages('MESSAGE'),
  getVolunteerTaskInformation: dashboardService.getTasks,
  getVolunteerActionInformation: () => getList<ActionItemCount>('/webapi/api/actions'),
  getDSOnlyProductDetails: dashboardService.getDSOnlyProductDetails,
  /** Without a type, that of the current role is meant. */
  getOrganizationInventory: (id = 0, type = '') =>
    getRecord<OrganizationInventory>('/webapi/api/organizations/inventory', { organization_id: id, organization_type: type }),
}
