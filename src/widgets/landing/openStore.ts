import { toast } from '@/platform/messages'
import { leaveFor } from '@/platform/outside'
import { waitFor } from '@/services/requests/act'

/** Asks the server where a seller's online store is, and sends the customer there. */
export async function openStore(request: () => Promise<{ url?: string | null } | null>) {
  const asked = await waitFor(request)
  if (asked && !leaveFor(asked.answer?.url ?? '')) toast('Invalid URL')
}
