import { ref, type Ref } from 'vue'
import type { Choice } from './dataService'
import { Deletions, idOf } from './Deletions'
import { Reading } from './Reading'

type ListRequest<Entry> = () => Promise<Entry[] | null | undefined>

/** A list from the server that tells "not there" from "empty". `VelListFailure` offers to read a failed one again. */
export class LoadedList<Entry = Choice> extends Reading {
  private readonly list = ref([]) as Ref<Entry[]>
  private readonly deletions = new Deletions(() => this.load())

  constructor(private request?: ListRequest<Entry>) {
    super()
  }

  get entries() { return this.deletions.without(this.list.value, idOf) }
  set entries(entries) { this.list.value = entries }
  get ready() { return this.isRead && !this.loading }
  get isEmpty() { return this.ready && !this.entries.length }

  /** What was there stays until the answer has come. True when that answer is what stands here now. */
  load(request = this.request!) {
    this.request = request
    return this.follow(() => request().then(entries => entries ?? []), entries => this.take(entries), () => this.take([]))
  }

  /** After another choice: what belongs to the earlier one goes at once. */
  loadAfresh(request: ListRequest<Entry>) {
    this.forget()
    return this.load(request)
  }

  /** The entry goes at once, and the list is read anew when `work` is done. It gives nothing if it wasn't deleted. */
  deleteEntry<T>(id: unknown, work: () => Promise<T>) {
    return this.deletions.run([id], work)
  }

  override forget() {
    super.forget()
    this.entries = []
  }

  /** The newest request has ended. A failed one leaves no entries. */
  protected take(entries: Entry[]) {
    this.entries = entries
  }
}
