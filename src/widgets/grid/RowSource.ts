import { computed, shallowReactive, shallowRef, toRaw, triggerRef } from 'vue'
import type { GridOptions } from './bvDataGrid'
import { FailedAnswer, send } from '@/services/requests/http'
import { atServer } from '@/services/requests/serverAddress'
import { rowIds } from './rowIds'

/** The rows of a list and where they come from. They are never changed here. */
export class RowSource<Row extends object> {
  readonly options: GridOptions<Row>
  private readonly list = shallowRef<readonly Row[]>([])
  private readonly load = shallowReactive({
    newest: 0,
    running: false,
    done: false,
    failed: false,
  })

  /** The rows as they were given: what a screen changes in its own reactive rows shows at once. */
  protected readonly given = computed(() => Array.from(this.list.value))
  protected readonly raw = computed(() => this.given.value.map(toRaw))
  protected readonly ids = computed(() => rowIds(this.given.value, this.options.rowKey))

  constructor(options: GridOptions<Row>) {
    this.options = options
    if (Array.isArray(options.dataSource)) this.rows = options.dataSource as Row[]
  }

  get rows(): readonly Row[] {
    return this.list.value
  }

  set rows(rows: readonly Row[]) {
    this.list.value = rows
    this.refresh()
    this.load.done = true
  }

  /** Reads the rows anew, after a change of what the columns say about them. */
  refresh() {
    triggerRef(this.list)
  }

  get loading() {
    return this.load.running
  }

  /** Whether there has been a list, be it an empty one. */
  get loaded() {
    return this.load.done
  }

  get failed() {
    return this.load.failed
  }

  /** Loads the list anew from where it comes. The old rows stay until the answer is there. */
  async reload() {
    const { dataSource } = this.options
    if (typeof dataSource !== 'string' && typeof dataSource !== 'function') return
    const load = ++this.load.newest
    this.load.running = true
    const request = typeof dataSource === 'string' ? send({ method: 'GET', url: atServer(dataSource) }) : dataSource()
    const answer = await request.catch((failure: unknown) => {
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    })
    if (load !== this.load.newest) return
    this.load.running = false
    this.load.failed = !isList<Row>(answer)
    if (!isList<Row>(answer)) return
    this.rows = answer
    this.options.onLoad?.(answer)
  }
}

const isList = <Row extends object>(answer: unknown): answer is Row[] =>
  Array.isArray(answer) && answer.every(row => typeof row === 'object' && row)
