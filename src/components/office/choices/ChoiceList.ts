import { shallowReactive } from 'vue'
import type { Choice } from '@/services/requests/dataService'
import { LoadedList } from '@/services/requests/LoadedList'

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
export class ChoiceList extends LoadedList {
  private readonly choice = shallowReactive({ chosen: [] as ChoiceValue[] })
  private readonly below: ChoiceList[]

  constructor(request: () => Promise<Choice[] | null>, private readonly rules: Rules = {}) {
    super(request)
    this.below = rules.below ?? []
  }

  get chosen() { return this.choice.chosen }

  get step() {
    if (this.loading) return 'loading'
    if (this.failed) return 'failed'
    return this.isRead ? 'loaded' : 'unasked'
  }

  /** It, or a list below it, waits for its entries. */
  get busy(): boolean {
    return this.loading || this.below.some(list => list.busy)
  }

  choose(values: ChoiceValue[]) {
    this.choice.chosen = values
    for (const list of this.below) {
      if (!list.rules.keeps) list.empty()
      void list.load()
    }
  }

  /** Takes entries that came another way. The lists below stay as they are. */
  offer(entries: Choice[], chosen: ChoiceValue[] = []) {
    this.skip()
    this.hold(entries, chosen)
  }

  /** Back to the start, with all below it. */
  empty() {
    this.forget()
    this.choice.chosen = []
    for (const list of this.below) list.empty()
  }

  protected override take(entries: Choice[]) {
    this.hold(entries, this.chosen)
    for (const list of this.below) if (list.rules.eager || list.step !== 'unasked') void list.load()
  }

  private hold(entries: Choice[], chosen: ChoiceValue[]) {
    const offered = new Set(entries.map(({ value }) => String(value)))
    this.entries = entries
    this.choice.chosen = chosen.filter(value => offered.has(String(value)))
  }
}
