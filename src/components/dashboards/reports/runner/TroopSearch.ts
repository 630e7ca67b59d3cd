import { notify } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { latest } from '@/services/requests/latest'
import { make, toOption, type Cascade } from './dropDowns'
import type { RunnerService } from './runnerService'

/** The box beside the troop's drop-down, which finds a troop by a text. */
export class TroopSearch {
  readonly label = make('label', { htmlFor: 'troopSearch', textContent: 'Troop Search:' })
  readonly box = make('input', { type: 'text', id: 'troopSearch', name: 'troopSearch' })
  private readonly find: RunnerService['searchTroop']

  constructor(private readonly troops: HTMLSelectElement, private readonly cascade: Cascade, service: RunnerService) {
    this.find = service.searchTroop
    const findNewest = latest(service.searchTroop)
    this.box.setAttribute('parameterid', troops.id)
    troops.addEventListener('change', () => {
      findNewest.cancel()
      this.box.value = ''
    })
    this.box.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter') return
      event.preventDefault()
      void this.searchTroop(findNewest, false)
    })
  }

  /** Before a run: false when a text stands in the box and names no troop. */
  async settle(): Promise<boolean> {
    return !this.box.value || this.searchTroop(this.find, true)
  }

  private async searchTroop(find: RunnerService['searchTroop'], inTurn: boolean): Promise<boolean> {
    const text = this.box.value
    const id = await find(text).catch(() => null)
    // Another one has been typed meanwhile.
    if (this.box.value !== text) return inTurn && this.settle()
    if (id === -1) notify('No such troop exists', 'info', 5000)
    if (typeof id !== 'number') toast('The troop could not be searched for.')
    if (id === -1 || typeof id !== 'number') return false
    this.troops.replaceChildren(toOption({ Val: id, Display: text }), toOption({ Val: -1, Display: '[All]' }))
    this.troops.selectedIndex = 0
    // What was typed since is the next search.
    if (this.box.value === text) this.box.value = ''
    await this.cascade.filterDropDowns(this.troops, id, { inTurn })
    return true
  }
}
