/*
 * Attaches the behaviour of the report catalogue to the controls of a page that the server
 * delivers, and keeps in its fields what the screen shows beside them. Choosing a group resets the
 * controls and lists its reports; choosing a report enables what can be done with it. Changes to
 * the favourites share one confirmed path that ends in a reload.
 */
import { markRaw } from 'vue'
import { state } from '@/app/state'
import { placeBeside } from '@/elements/placeBeside'
import { alert, confirm, notify, type Question } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { inTurn } from '@/services/requests/inTurn'
import { latest } from '@/services/requests/latest'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { reportsService as service } from '../reportsService'
import { enable, listen, wireReportChoice } from './reportChoice'

interface Glimpse { text?: string, picture?: string }

/** The catalogue of this season's reports. */
export class ReportListController {
  /** What is shown of the chosen report while the pointer is over one of the two controls. */
  glimpse?: Glimpse & { place: ReturnType<typeof placeBeside> }
  popupContainer?: HTMLElement
  /** The address of a finished report, which is offered before all else. */
  finishedReport = ''
  /**
   * Kept for the controller's life, since hideGlimpse must cancel the same wrapper that the
   * description is asked through.
   */
  private _describe = latest(service.getReportInfo)
  private _saveFilters = inTurn(service.updateSaveFilters)

  wire(page: ServerPage) {
    const chosen = () => page.value('Reports')
    const reset = () => {
      enable(page, ['Favorites', 'Preview-target-1', 'ReportInfo', 'ViewReport'], false)
      page.find('Preview-content-1')?.replaceChildren()
    }
    reset()
    wireReportChoice(page, service.getReports, id => state.go('report', { id }))
    // Filling the list by script fires no change event on it, so a new group has to reset the
    // controls itself.
    listen(page.find('ReportGroups'), 'change', reset)
    listen(page.find('Reports'), 'change', () => (chosen() ? enable(page, ['Favorites', 'ViewReport']) : reset()))

    // markRaw keeps Vue from wrapping the element in a proxy. A page without such a container
    // lends its root.
    this.popupContainer = markRaw(page.find<HTMLElement>('popupContainer') ?? page.root)
    this.wireGlimpse(page.find('preview'), chosen, id => Promise.resolve({ picture: service.pictureAddress(id) }))
    this.wireGlimpse(page.find('reportInfo'), chosen, async id => ({ text: (await this._describe(id))?.ReportDesc ?? '' }))

    listen(page.find('Favorites'), 'click', () => this.addFavorite(chosen()))
    // The report's id is what stands before the first underscore: an id of '128_x' gives '128'.
    for (const control of page.all('.RemoveFav')) listen(control, 'click', () => this.removeFavorite(control.id.split('_')[0]!))
    // Not through listen, whose preventDefault would undo the tick. At the click, checked already
    // holds the new state.
    for (const box of page.all('#main [type=checkbox]')) box.addEventListener('click', () => this.saveFilters(box.checked))

    const finished = page.value('ReportToOpen')
    this.finishedReport = finished && service.finishedReportAddress(finished)
  }

  hideGlimpse() {
    this._describe.cancel()
    this.glimpse = undefined
  }

  /** The keyboard and a finger have no pointer to move: for them the focus does it. */
  private wireGlimpse(control: HTMLElement | null, chosen: () => string, contentOf: (id: string) => Promise<Glimpse>) {
    const show = async () => {
      this.hideGlimpse()
      // Without a chosen report nothing is asked for, and a failed request gives no glimpse rather
      // than an error.
      const content = chosen() && await contentOf(chosen()).catch(() => undefined)
      // The control exists here, as listen attaches show to nothing when it is missing.
      if (content) this.glimpse = { ...content, place: placeBeside(control!, 320) }
    }
    for (const type of ['mouseenter', 'focus']) listen(control, type, show)
    for (const type of ['mouseleave', 'blur']) listen(control, type, this.hideGlimpse)
  }

  private addFavorite(id: string) {
    const question = { title: 'Add To Favorites', text: 'Are you sure you want to add this to your Favorites ?' }
    return this.changeFavorites(question, () => service.createFavorite(id), 'error adding the report')
  }

  private removeFavorite(id: string) {
    const question = { title: 'Remove Favorite Report', text: 'Are you sure you want to remove this report from your Favorites ?' }
    return this.changeFavorites(question, () => service.deleteFavorite(id), 'Error deleting')
  }

  private async changeFavorites(question: Question, send: () => Promise<unknown>, failure: string) {
    const changed = await act(send, { agrees: () => confirm(question), failed: () => alert('Report', failure) })
    // The favourites stand in the server's page, so it has to come anew to show the change.
    if (changed) await state.reload()
  }

  private saveFilters(isOn: boolean) {
    this._saveFilters(isOn).catch(() => notify('An unexpected error has occurred while saving the filters', 'error', 5000))
  }
}
