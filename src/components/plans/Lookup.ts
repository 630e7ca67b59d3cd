import type { Choice } from '@/services/requests/dataService'
import { latest } from '@/services/requests/latest'

/** A list from the server that tells "not there" from "empty". `LookupNotice` offers to read a failed one again. */
export class Lookup<Entry = Choice> {
  entries: Entry[] = []
  status: 'unknown' | 'loading' | 'ready' | 'failed' = 'unknown'
  private readonly request: () => Promise<Entry[] | null>

  constructor(request: () => Promise<Entry[] | null>) {
    this.request = latest(request)
  }

  get ready() {
    return this.status === 'ready'
  }

  /** What was there stays until the answer has come. */
  async load() {
    this.status = 'loading'
    try {
      this.entries = await this.request() ?? []
      this.status = 'ready'
    } catch {
      this.entries = []
      this.status = 'failed'
    }
  }
}

/** The label of a code, be either of them a number or its digits. */
export const labelOf = ({ entries }: Pick<Lookup, 'entries'>, code: unknown) =>
  entries.find(({ value }) => Number(value) === Number(code))?.text
