import { dialogPart, openModal } from '@/platform/dialogs'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

const AssignEntities = dialogPart(() => import('./AssignEntities.vue'))

export type AssignmentForm = 'assignbank' | 'assigncupboard' | 'assigndeliverystation' | 'assigndistrict' | 'assignserviceunit'

/**
 * Opens the dialog that assigns troops, service units and the like to one record, or to several, "12,15". Every move is
 * stored at once, so a list that opens it loads anew when it ends.
 */
export const openAssignment = (form: AssignmentForm, id: Id) =>
  openModal(AssignEntities, { url: path`/ported/${form}/index?id=${id}`, title: 'Assign' }, { mustAnswer: true, closeicon: true })
