import { shallowReactive } from 'vue'

/** The ids of the rows that are selected, on whatever page they are. */
export class Selection {
  private readonly ids = shallowReactive(new Set<string>())
  private readonly multiple: boolean
  private readonly passing: () => string[]

  /** `passing` gives the ids that "all" stands for. */
  constructor(multiple: boolean, passing: () => string[]) {
    this.multiple = multiple
    this.passing = passing
  }

  has(id: string) {
    return this.ids.has(id)
  }

  set(id: string, on = true) {
    if (!this.multiple) this.ids.clear()
    if (on) this.ids.add(id)
    else this.ids.delete(id)
  }

  /** True for all, false for none; some gives nothing. */
  get all(): boolean | undefined {
    const ids = this.passing()
    const count = this.ids.size && ids.filter(id => this.ids.has(id)).length
    return count ? count === ids.length || undefined : false
  }

  setAll(on: boolean) {
    this.passing().forEach(id => this.set(id, on))
  }

  /** Unticks the rows that no longer pass, so that nothing is done to them unseen. */
  dropHidden() {
    if (!this.ids.size) return
    const passing = new Set(this.passing())
    for (const id of this.ids) if (!passing.has(id)) this.ids.delete(id)
  }

  clear() {
    this.ids.clear()
  }
}
