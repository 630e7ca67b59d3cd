import { FormRecord } from '@/forms/form'
import { act, type ActOptions } from '@/services/requests/act'
import { FailedAnswer } from '@/services/requests/http'

/** The form of any plan editor: nothing is saved before the plan has come. */
export class PlanForm extends FormRecord {
  status: 'loading' | 'ready' | 'failed' = 'loading'

  async load(work: () => Promise<unknown>) {
    try {
      await work()
      this.status = 'ready'
    } catch (failure) {
      this.status = 'failed'
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    }
  }

  async save<T>(work: () => Promise<T>, options?: ActOptions) {
    if (this.status !== 'ready') return
    const saved = await act(work, options)
    if (saved) this.markSubmitted()
    return saved
  }
}
