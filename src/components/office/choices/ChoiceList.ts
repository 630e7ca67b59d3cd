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
 * One level of a cascade, such as districts, service units, troops. Chosen is what the user has chosen in it, as far as
 * it is offered now: once a slip above it is put right, all is as before.
 */
export class ChoiceList extends LoadedList {
  private readonly everChosen = shallowRef<ChoiceValue[]>([])
  /** What of it some work was for already. */
  private used: ChoiceValue[] = []
  /** What has gone for that reason since the newest work began. */
  private givenUp: ChoiceValue[] = []
  private readonly below: ChoiceList[]

  constructor(request: () => Promise<Choice[] | null>, private readonly rules: Rules = {}) {
    super(request)
    this.below = rules.below ?? []
  }

  /** The newest one last. */
  get chosen() {
    const { offered } = this
    return this.everChosen.value.filter(value => offered.has(String(value)))
  }

  /** Nothing is chosen, but only because nothing of what was is offered now. */
  get hasLostAll() { return this.everChosen.value.length > 0 && !this.chosen.length }

  get step() {
    if (this.loading) return 'loading'
    if (this.failed) return 'failed'
    return this.isRead ? 'loaded' : 'unasked'
  }

  /** It, or a list below it, waits for its entries. */
  get busy(): boolean {
    return this.loading || this.below.some(list => list.busy)
  }

  /** An "OK" that changes nothing is but a look. */
  choose(values: ChoiceValue[]) {
    const { chosen } = this
    const isChanged = values.length !== chosen.length || values.some(value => !chosen.includes(value))
    if (isChanged) this.mark(values)
    for (const list of this.below) void list.load()
  }

  /**
   * Work begins with what is chosen: once others are chosen, it doesn't come back. What this gives back undoes it, should the
   * work fail.
   */
  use() {
    const { used } = this
    this.givenUp = []
    if (!this.chosen.length) this.mark([])
    this.used = [...this.used, ...this.chosen]
    return () => {
      const { everChosen, givenUp } = this
      everChosen.value = [...givenUp.filter(value => !everChosen.value.includes(value)), ...everChosen.value]
      this.used = used
    }
  }

  /** Takes entries that came another way. The lists below stay as they are. */
  offer(entries: Choice[], chosen: ChoiceValue[] = []) {
    this.skip()
    this.everChosen.value = chosen
    this.entries = entries
  }

  protected override take(entries: Choice[]) {
    super.take(entries)
    for (const list of this.below) if (list.rules.eager || list.step !== 'unasked') void list.load()
  }

  /** What was chosen among other entries is kept for when those are back, but who has nothing chosen now goes on to the next work. */
  private mark(values: ChoiceValue[]) {
    const { offered, used } = this
    const past = this.chosen.length ? [] : used
    const gone = new Set([...values, ...past])
    const kept = this.everChosen.value.filter(value => !offered.has(String(value)) && !gone.has(value))
    this.givenUp.push(...past)
    this.used = used.filter(value => kept.includes(value))
    this.everChosen.value = [...kept, ...values]
  }

  private get offered() { return new Set(this.entries.map(({ value }) => String(value))) }
}
