import { isNumber, readCommas } from '@/forms/kinds'
import type { Editor } from './editor'

export const firstDay = '1900-01-01'

/** A year of two digits is a slip, or still being typed. */
export const isSlip = (day: string) => day !== '' && day < firstDay

/** Limits what an editor offers. Its value stays, and can be sent, also beyond the limit. An empty limit is none. */
export function guide({ control }: Editor, end: 'min' | 'max', limit: string | number) {
  control.dataset.guides = ''
  control[end] = limit === '' && end === 'min' && control.type === 'date' ? firstDay : String(limit)
}

/** Limits that only guide the user keep back nothing but what is half typed. */
export function breaksLimits(control: HTMLInputElement) {
  if (control.inputMode === 'decimal') control.setCustomValidity(objectionToNumber(control))
  if (!('guides' in control.dataset)) return !control.checkValidity()
  const { badInput, customError } = control.validity
  return badInput || customError || (control.type === 'date' && isSlip(control.value))
}

function objectionToNumber({ value, min, max, dataset }: HTMLInputElement) {
  const entry = readCommas(value)
  if (!entry) return ''
  if (!isNumber(entry)) return 'Please enter a number.'
  if ('guides' in dataset) return ''
  if (min && Number(entry) < Number(min)) return `Value must be at least ${min}.`
  return max && Number(entry) > Number(max) ? `Value must be at most ${max}.` : ''
}
