import { openWindowAhead } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { base64Json } from '@/services/tools/base64Json'
import { plannedDetails, type PlannedOrderToPrint } from './plannedDetails'
import type { TransferReceiptDetails } from './transferReceipt'

export type { PlannedOrderToPrint, TransferReceiptDetails }

/**
 * Shows a receipt in a window of its own, to be printed there. All that it says travels in the address, with names and
 * telephone numbers: that address is never logged or reported.
 */
const printReceipt = (type: 'transfer' | 'plannedOrder', read: () => Promise<object>) =>
  waitFor(() => openWindowAhead('receipt', async () => ({ type, details: base64Json.encode(await read()) })), { isJob: true })

export const printTransfer = (read: () => Promise<TransferReceiptDetails>) => printReceipt('transfer', read)

/** Its parties have to be read as well. */
export const printPlannedOrder = (read: () => Promise<PlannedOrderToPrint>) =>
  printReceipt('plannedOrder', async () => plannedDetails(await read()))
