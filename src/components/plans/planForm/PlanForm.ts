import { FormRecord } from '@/forms/form'
import { act } from '@/services/requests/act'
import type { ActOptions } from '@/services/requests/action'
import { Reading } from '@/services/requests/Reading'

/** The form of any plan editor: nothing is saved before the plan has come. */
export class PlanForm extends FormRecord {
  readonly reading = new Reading()

  async save<T>(work: () => Promise<T>, options?: ActOptions) {
    if (!this.reading.isRead) return
    const saved = await act(work, options)
    if (saved) this.markSubmitted()
    return saved
  }
}
