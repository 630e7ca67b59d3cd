import { shallowReactive } from 'vue'

/** Which part of a long list shows. Pages count from 0. */
export class Pages {
  private readonly state = shallowReactive({
    first: 0,
    size: Infinity,
    /** Pages that scrolling has added below the first one. */
    more: 0,
    turns: 0,
  })

  private readonly length: () => number

  constructor(length: () => number) {
    this.length = length
  }

  get count() {
    return Math.max(1, Math.ceil(this.length() / this.state.size))
  }

  /** The page that shows, or the last of those that do. */
  get current() {
    return Math.min(this.state.first + this.state.more, this.count - 1)
  }

  set current(page: number) {
    Object.assign(this.state, { first: page, more: 0, turns: this.state.turns + 1 })
  }

  /** Grows whenever the list begins anew: with another page, order or filter. */
  get turns() {
    return this.state.turns
  }

  get size() {
    return this.state.size
  }

  /** The row on top stays in view. */
  set size(size: number) {
    const top = this.state.first * this.state.size || 0
    Object.assign(this.state, { size, first: Math.floor(top / size), more: 0 })
  }

  showMore() {
    if (this.current < this.count - 1) this.state.more++
  }

  part<T>(list: T[]): T[] {
    const { size, more } = this.state
    if (size === Infinity) return list
    return list.slice(Math.max(0, this.current - more) * size, (this.current + 1) * size)
  }
}
