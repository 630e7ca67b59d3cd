import { confirm } from '@/platform/dialogs'
import { actOnServer } from '@/services/requests/formResult'
import { recognitionItemService, type PortedRecognitionItemRow as Row } from './recognitionItemService'

/** Only a refusal is told. True when it was done. */
function askAndSend(title: string, verb: string, { Name }: Row, request: () => Promise<unknown>) {
  const text = `Are you sure you want to ${verb} the recognition item: ${Name} ?`
  return actOnServer(request, { agrees: () => confirm({ title, text }), done: '', refusalStays: 10_000 })
}

export const deleteItem = (row: Row) =>
  askAndSend('Delete Recognition Item', 'delete', row, () => recognitionItemService.deleteRecognitionItem(row.RecognitionItemID))

/** Takes it out of the council's selection. */
export const removeItem = (row: Row) =>
  askAndSend('Remove Recognition Item', 'remove', row, () => recognitionItemService.deleteSelectedItems([row.RecognitionItemID]))
