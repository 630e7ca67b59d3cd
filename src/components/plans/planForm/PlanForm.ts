import { FormRecord } from '@/forms/form'
import { act } from '@/services/requests/act'
import { FailedAnswer } from '@/services/requests/http'

/** The form of any plan editor: nothing is saved before the plan has come, nor twice at once. */
export class PlanForm extends FormRecord {
  status: 'loading' | 'ready' | 'failed' | 'saving' = 'loading'

  async load(work: () => Promise<unknown>) {
    try {
      await work()
      this.status = 'ready'
    } catch (failure) {
      this.status = 'failed'
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    }
  }

  async save<T>(work: () => Promise<T>, options?: Parameters<typeof act>[1]) {
    if (this.status !== 'ready') return
    this.status = 'saving'
    const saved = await act(work, options)
    this.status = 'ready'
    if (saved) this.markSubmitted()
    return saved
  }
}
