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
 * One level of a cascade, such as districts, service units, troops. What new entries don't offer any more is no longer chosen,
 * and never comes back by itself.
 */
export class ChoiceList extends LoadedList {
  private readonly held = shallowRef<ChoiceValue[]>([])
  private readonly gone = shallowRef<Choice[]>([])
  /** All that it has ever offered: a box that was open when new entries came may still choose it. */
  private readonly known = new Map<ChoiceValue, Choice>()
  private readonly below: ChoiceList[]

  constructor(request: () => Promise<Choice[] | null>, private readonly rules: Rules = {}) {
    super(request)
    this.below = rules.below ?? []
  }

  /** While the list could not be read, its choice doesn't count, but stands. */
  get chosen() {
    const { offered } = this
    return this.held.value.filter(value => offered.has(value))
  }

  /** What a change has taken away, until it is chosen again. */
  get lost() { return this.gone.value }

  /** Less is chosen than the user has chosen. */
  get lacksChoice() { return this.lost.length > 0 || this.chosen.length < this.held.value.length }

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
    if (isChanged) this.hold(values)
    for (const list of this.below) void list.load()
  }

  /** Nobody needs to hear of these any more. */
  dropLost(told: Choice[]) {
    this.gone.value = this.lost.filter(choice => !told.includes(choice))
  }

  /** Takes entries that came another way. The lists below stay as they are. */
  offer(entries: Choice[]) {
    this.skip()
    this.entries = entries
  }

  protected override take(entries: Choice[]) {
    super.take(entries)
    this.hold(this.held.value)
    for (const list of this.below) if (list.rules.eager || list.step !== 'unasked') void list.load()
  }

  private hold(values: ChoiceValue[]) {
    for (const entry of this.entries) this.known.set(entry.value, entry)
    const { offered, loading, failed } = this
    // Only new entries take something away, never a list that could not be read.
    const isThere = (value: ChoiceValue) => loading || failed || offered.has(value)
    const chosen = new Set(values)
    const goes = values.filter(value => !isThere(value)).flatMap(value => this.known.get(value) ?? [])
    this.gone.value = [...this.lost.filter(({ value }) => !chosen.has(value)), ...goes]
    this.held.value = values.filter(isThere)
  }

  private get offered() { return new Set(this.entries.map(({ value }) => value)) }
}
