import { markRaw, shallowReactive } from 'vue'
import type { Choice } from '@/services/requests/dataService'
import { latest } from '@/services/requests/latest'

export type ChoiceValue = Choice['value']

interface Rules {
  /** The lists whose entries depend on what is chosen in this one. */
  below?: ChoiceList[]
  /** After a change above it, what is still offered stays chosen. Else the list is emptied at once. */
  keeps?: boolean
  /** It has entries also while nothing is chosen above it. */
  eager?: boolean
}

/** A choice list as the older administration writes it. */
export type PortedChoices = { Text: string, Value: ChoiceValue }[] | null
export const toChoices = (entries: PortedChoices): Choice[] =>
  (entries ?? []).map(({ Text, Value }) => ({ text: Text, value: Value }))

/** One level of a cascade, such as districts, service units, troops. It never holds a choice that it doesn't offer. */
export class ChoiceList {
  private readonly now = shallowReactive({
    entries: [] as Choice[],
    chosen: [] as ChoiceValue[],
    step: 'unasked' as 'unasked' | 'loading' | 'loaded' | 'failed',
    wasAnswered: false,
  })
  private readonly ask
  private readonly below: ChoiceList[]

  constructor(request: () => Promise<Choice[] | null>, private readonly rules: Rules = {}) {
    this.ask = latest(() => request().then(entries => entries ?? [], () => undefined))
    this.below = rules.below ?? []
    markRaw(this)
  }

  get entries() { return this.now.entries }
  get chosen() { return this.now.chosen }
  get step() { return this.now.step }
  get failed() { return this.step === 'failed' }
  /** Whether a request of its own has ever ended, well or not. */
  get wasAnswered() { return this.now.wasAnswered }

  /** It, or a list below it, waits for its entries. */
  get busy(): boolean {
    return this.step === 'loading' || this.below.some(list => list.busy)
  }

  choose(values: ChoiceValue[]) {
    this.now.chosen = values
    for (const list of this.below) {
      if (!list.rules.keeps) list.empty()
      void list.load()
    }
  }

  async load() {
    this.now.step = 'loading'
    const entries = await this.ask()
    this.offer(entries ?? [], this.chosen)
    if (!entries) this.now.step = 'failed'
    for (const list of this.below) if (list.rules.eager || list.step !== 'unasked') void list.load()
  }

  /** Takes entries that came another way. The lists below stay as they are. */
  offer(entries: Choice[], chosen: ChoiceValue[] = []) {
    this.ask.cancel()
    const offered = new Set(entries.map(({ value }) => String(value)))
    const kept = chosen.filter(value => offered.has(String(value)))
    Object.assign(this.now, { entries, chosen: kept, step: 'loaded', wasAnswered: true })
  }

  /** Back to the start, with all below it. */
  empty() {
    this.ask.cancel()
    Object.assign(this.now, { entries: [], chosen: [], step: 'unasked' })
    for (const list of this.below) list.empty()
  }
}
