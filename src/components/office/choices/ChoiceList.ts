import { shallowRef } from 'vue'
import type { Choice } from '@/services/requests/dataService'
import { LoadedList } from '@/services/requests/LoadedList'

export type ChoiceValue = Choice['value']

interface Rules {
  /** The lists whose entries depend on what is chosen in this one. */
  below?: ChoiceList[]
  /** It has entries also while nothing is chosen above it. */
  eager?: boolean
}

/** A choice list as the older administration writes it. */
export type PortedChoices = { Text: string, Value: ChoiceValue }[] | null
export const toChoices = (entries: PortedChoices): Choice[] =>
  (entries ?? []).map(({ Text, Value }) => ({ text: Text, value: Value }))

/**
 * One level of a cascade, such as districts, service units, troops. Chosen is what the user has last chosen in it, as far
 * as it is offered now: once a slip above it is put right, all is as before.
 */
export class ChoiceList extends LoadedList {
  private readonly lastChosen = shallowRef<ChoiceValue[]>([])
  private readonly below: ChoiceList[]

  constructor(request: () => Promise<Choice[] | null>, private readonly rules: Rules = {}) {
    super(request)
    this.below = rules.below ?? []
  }

  /** The newest one last. */
  get chosen() {
    const { offered } = this
    return this.lastChosen.value.filter(value => offered.has(String(value)))
  }

  /** Nothing is chosen, but only because nothing of what was is offered now. */
  get hasLostAll() { return this.lastChosen.value.length > 0 && !this.chosen.length }

  get step() {
    if (this.loading) return 'loading'
    if (this.failed) return 'failed'
    return this.isRead ? 'loaded' : 'unasked'
  }

  /** It, or a list below it, waits for its entries. */
  get busy(): boolean {
    return this.loading || this.below.some(list => list.busy)
  }

  /** Who changes nothing, as with an "OK" after a look, leaves also what isn't offered now. */
  choose(values: ChoiceValue[]) {
    const { chosen } = this
    const isChanged = values.length !== chosen.length || values.some(value => !chosen.includes(value))
    if (isChanged) this.lastChosen.value = values
    for (const list of this.below) void list.load()
  }

  /** What isn't offered now doesn't come back. */
  forgetLost() {
    this.lastChosen.value = this.chosen
  }

  /** Takes entries that came another way. The lists below stay as they are. */
  offer(entries: Choice[], chosen: ChoiceValue[] = []) {
    this.skip()
    this.lastChosen.value = chosen
    this.entries = entries
  }

  protected override take(entries: Choice[]) {
    super.take(entries)
    for (const list of this.below) if (list.rules.eager || list.step !== 'unasked') void list.load()
  }

  private get offered() { return new Set(this.entries.map(({ value }) => String(value))) }
}
