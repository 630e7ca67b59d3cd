import { spinnerService } from '@/services/tools/spinnerService'

/** Shows the waiting overlay with these words for as long as the work takes. */
export function withWait<T>(work: () => Promise<T>, text = 'Please wait...') {
  spinnerService.show(text)
  return work().finally(spinnerService.hide)
}
