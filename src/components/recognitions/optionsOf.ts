import { toast } from '@/platform/messages'
import { toItems, type Choice } from '@/services/requests/dataService'

export type Options = ReturnType<typeof toItems>

/** The entries of a picker. A list that can't be read stays empty, and the user is told. */
export const optionsOf = (request: Promise<Choice[] | null>) => request.then(toItems, (): Options => {
  toast('A list could not be loaded. Please try again.')
  return []
})
