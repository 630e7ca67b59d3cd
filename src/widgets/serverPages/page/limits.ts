import type { Editor } from './editor'

export const firstDay = '1900-01-01'

/** A year of two digits is a slip, or still being typed. */
export const isSlip = (day: string) => day !== '' && day < firstDay

/** Limits what an editor offers. Its value stays, and can be sent, also beyond the limit. An empty limit is none. */
export function guide({ control }: Editor, end: 'min' | 'max', limit: string | number) {
  control.dataset.guides = ''
  control[end] = limit === '' && end === 'min' && control.type === 'date' ? firstDay : String(limit)
}
