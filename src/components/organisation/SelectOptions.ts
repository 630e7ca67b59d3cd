import { toItems, type Choice } from '@/services/requests/dataService'
import { latest } from '@/services/requests/latest'

/** What a select offers, as the server's newest answer lists it. A failed request leaves the list, and is noted. */
export class SelectOptions {
  choices: Choice[] = []
  failed = false
  private readonly read = latest((request: () => Promise<Choice[] | null>) => request())

  get items() {
    return toItems(this.choices)
  }

  async load(request: () => Promise<Choice[] | null>) {
    this.failed = false
    try {
      this.choices = await this.read(request) ?? []
    } catch {
      this.failed = true
    }
  }
}
