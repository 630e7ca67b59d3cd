/*
 * Holds the state behind the control gallery: one value per sample, by name, and the choices of
 * the other widgets.
 */
import { FormRecord } from '@/forms/form'
import type { CookieQuantity } from '@/forms/cookieQuantity'
import { toast } from '@/platform/messages'
import { samples } from './samples'

export class ControlGalleryController {
  form = new FormRecord()
  /**
   * Cloned, so that editing a value in the gallery leaves the samples as they are.
   */
  values: Record<string, unknown> = Object.fromEntries(
    samples.flatMap(({ entries }) => entries.map(([value, { name }]) => [name, structuredClone(value)])),
  )
  confirmation = ''
  unit = 'CASES'
  missing = null
  booth = '12'
  owner = {}
  card = {}

  get cookies() {
    return this.values.cookies as CookieQuantity
  }

  save() {
    // An invalid form stops here, before it is marked as submitted.
    if (!this.form.valid) return this.form.invalidate()
    this.form.markSubmitted()
    toast('Saved.', 'success')
  }
}
