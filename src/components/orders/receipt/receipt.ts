import { openWindow } from '@/platform/page'
import { base64Json } from '@/services/tools/base64Json'
import type { TransferReceiptDetails } from './transferReceipt'

export type { TransferReceiptDetails }

interface Receipts { transfer: TransferReceiptDetails }

/**
 * Shows a receipt in a window of its own, to be printed there. All that it says travels in the address, with names and
 * telephone numbers: that address is never logged or reported.
 */
export const openReceipt = <Type extends keyof Receipts>(type: Type, details: Receipts[Type]) =>
  openWindow('receipt', { type, details: base64Json.encode(details) })
