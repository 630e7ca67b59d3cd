import { FailedAnswer } from '@/services/requests/http'

type Request<Item> = () => Promise<Item[] | null | undefined>

/** What the server offers to choose from. It never shows what belongs to an earlier choice, however late that comes. */
export class Offer<Item> {
  items: Item[] = []
  private status: 'none' | 'loading' | 'there' | 'failed' = 'none'
  private request?: Request<Item>
  private newest = 0

  get loading() { return this.status === 'loading' }
  get isThere() { return this.status === 'there' }
  get failed() { return this.status === 'failed' }
  get isEmpty() { return this.isThere && !this.items.length }

  /** True when its answer is what stands here now. */
  async load(request: Request<Item> = this.request!): Promise<boolean> {
    this.clear()
    this.request = request
    this.status = 'loading'
    const { newest } = this
    const items = await request().then(answer => answer ?? [], (failure: unknown) => {
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    })
    if (newest !== this.newest) return false
    this.items = items ?? []
    this.status = items ? 'there' : 'failed'
    return !!items
  }

  clear() {
    this.items = []
    this.status = 'none'
    this.newest++
  }
}
