import { computed, shallowRef, toRaw, triggerRef } from 'vue'
import { timeToRead, toast } from '@/platform/messages'
import type { GridOptions } from './bvDataGrid'
import { Deletions } from '@/services/requests/Deletions'
import { send } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'
import { atServer } from '@/services/requests/serverAddress'
import { i18n } from '@/services/vocabulary/i18n'
import { keyOf, rowIds } from './rowIds'
import strings from './strings'

/** The rows of a list and where they come from. They are never changed here. */
export class RowSource<Row extends object> {
  readonly options: GridOptions<Row>
  private readonly reading = new Reading()
  private readonly list = shallowRef<readonly Row[]>([])
  private readonly hasList = shallowRef(false)
  private readonly deletions = new Deletions(() => this.reload())
  private newest?: Promise<boolean>

  /** The rows as they were given: what a screen changes in its own reactive rows shows at once. */
  protected readonly given = computed(() => this.deletions.without(Array.from(this.list.value), row => this.keyOf(row)))
  protected readonly raw = computed(() => this.given.value.map(toRaw))
  protected readonly ids = computed(() => rowIds(this.given.value, this.options.rowKey))

  constructor(options: GridOptions<Row>) {
    this.options = options
  }

  get rows(): readonly Row[] {
    return this.given.value
  }

  set rows(rows: readonly Row[]) {
    this.list.value = rows
    this.refresh()
    this.hasList.value = true
  }

  /** Reads the rows anew, after a change of what the columns say about them. */
  refresh() {
    triggerRef(this.list)
  }

  get loading() {
    return this.reading.loading
  }

  /** Whether there has been a list, be it an empty one. */
  get loaded() {
    return this.hasList.value
  }

  get failed() {
    return this.reading.failed
  }

  /** Why the list hasn't come, in the server's words if it has any. */
  get failure() {
    return this.reading.failure
  }

  /** Loads the list anew from where it comes, and tells whether it has come. The old rows stay until then. */
  async reload(): Promise<boolean> {
    const { dataSource } = this.options
    if (!dataSource) return this.loaded
    const request = async () => (typeof dataSource === 'string' ? send({ method: 'GET', url: atServer(dataSource) }) : dataSource())
    this.newest = this.reading.follow(() => request().then(answer => (isList<Row>(answer) ? answer : null)), (rows) => {
      this.rows = rows
      this.options.onLoad?.(rows)
    })
    return this.settled()
  }

  /** A newer load takes the place of the one that was waited for. */
  private async settled(): Promise<boolean> {
    const { newest } = this
    const hasCome = !!await newest
    return newest === this.newest ? hasCome : this.settled()
  }

  /** The rows belong to something that is no longer shown. */
  forget() {
    this.reading.forget()
    this.rows = []
    this.hasList.value = false
    this.newest = undefined
  }

  /**
   * Deletes rows: `act(() => grid.deleteRows([row], () => service.delete(row.id)), { agrees })`. They go at once, and
   * the list is read anew when `work` is done. What it gives back is false or nothing when they weren't deleted.
   */
  deleteRows<T>(rows: Row[], work: () => Promise<T>) {
    return this.deletions.run(rows.map(row => this.keyOf(row)), work)
  }

  /** Hands out rows, but none while another list is on its way or has failed: then it says so. */
  protected take(rows: Row[], tellNone?: () => unknown): Row[] | undefined {
    const { stillLoading, notRefreshed } = i18n.getResource(strings)
    if (this.loading || this.failed) return void toast(this.loading ? stillLoading : notRefreshed, 'warning', timeToRead)
    return rows.length || !tellNone ? rows : void tellNone()
  }

  protected keyOf(row: Row) {
    return keyOf(row, this.options.rowKey)
  }
}

const isList = <Row extends object>(answer: unknown): answer is Row[] =>
  Array.isArray(answer) && answer.every(row => typeof row === 'object' && row)
