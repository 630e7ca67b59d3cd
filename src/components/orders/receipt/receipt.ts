import { openWindow, openWindowAhead } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { base64Json } from '@/services/tools/base64Json'
import { plannedDetails, type PlannedOrderToPrint } from './plannedDetails'
import type { TransferReceiptDetails } from './transferReceipt'

export type { PlannedOrderToPrint, TransferReceiptDetails }

interface Receipts { transfer: TransferReceiptDetails }

/**
 * Shows a receipt in a window of its own, to be printed there. All that it says travels in the address, with names and
 * telephone numbers: that address is never logged or reported.
 */
export const openReceipt = <Type extends keyof Receipts>(type: Type, details: Receipts[Type]) =>
  openWindow('receipt', { type, details: base64Json.encode(details) })

/** The same for a planned order, whose parties have to be read first. */
export const printPlannedOrder = (read: () => Promise<PlannedOrderToPrint>) =>
  waitFor(() => openWindowAhead('receipt', async () =>
    ({ type: 'plannedOrder', details: base64Json.encode(await plannedDetails(await read())) })))
