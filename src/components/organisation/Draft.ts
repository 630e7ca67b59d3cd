import { FormRecord } from '@/forms/form'
import { notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import type { ActOptions } from '@/services/requests/action'
import { FailedAnswer } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'

/** A record in one of the app's own forms, from its loading to the server's answer. Without it there is no form. */
export class Draft<T extends object> {
  readonly form = new FormRecord()
  readonly reading = new Reading()
  record?: T
  /** The server's reasons for not taking it. */
  refusals: string[] = []

  /** Gives the record back as the form holds it, or nothing. */
  async load(read: () => Promise<T>) {
    const request = read().then(record => (typeof record === 'object' ? record : undefined))
    await this.reading.read(request, (record) => { this.record = record })
    return this.record
  }

  /** Whether it can be sent; if not, the form says why. */
  passes() {
    if (!this.form.valid) this.form.invalidate()
    return this.record !== undefined && this.form.valid
  }

  /** One request at a time. The reasons of a refusal are listed above the form, any other failure is a notice. */
  send<Answer>(request: () => Promise<Answer>, options: Pick<ActOptions, 'agrees'> = {}) {
    this.refusals = []
    const keepReasons = (failure: unknown) => {
      this.refusals = reasonsOf(failure)
      throw failure
    }
    const failed = (text: string) => this.refusals.length || notify(text, 'error', 5000)
    return act(() => request().catch(keepReasons), { ...options, failed })
  }
}

function reasonsOf(failure: unknown): string[] {
  if (!(failure instanceof FailedAnswer) || failure.status !== 400) return []
  const { errors } = (failure.data ?? {}) as { errors?: { message?: string }[] }
  return errors?.flatMap(({ message }) => message || []) ?? []
}
