/*
 * Lets the user move entries of one kind between an available and an assigned list, for one record
 * or several. init reads the page with its first lists, and changeSubject fetches those of another
 * kind. assign and remove both go through move, whose answer replaces both lists by way of show;
 * cascade sends the assigned ticks to a further action that the lists themselves name. The page
 * must have been read before anything is moved or another kind is asked for.
 */
import { PerChoice } from '@/forms/PerChoice'
import { confirm, notify, type Question } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { assignEntitiesService, type AssignmentLists, type AssignmentPage, type ListEntry } from './assignEntitiesService'
import { cascadeText } from './cascadeText'

export class AssignEntitiesController {
  page?: AssignmentPage
  subject = ''
  /** Absent until they are there. */
  lists?: AssignmentLists
  /** Of the page, and then of its lists. */
  readonly reading = new Reading()
  /** The ids of what is ticked in each list. */
  available: string[] = []
  assigned: string[] = []
  /**
   * Keeps the ticks of each kind while another is shown, so that going from Troops to Service
   * Units and back finds them again.
   */
  private _ticks = new PerChoice<Pick<AssignEntitiesController, 'available' | 'assigned'>>('')

  constructor(private _url: string, private _assignments = assignEntitiesService) {}

  async init() {
    await this.reading.follow(() => this._assignments.getPage(this._url), (page) => {
      this.page = page
      this.subject = page.subject
      this._ticks = new PerChoice(page.subject)
      this.show(page.lists)
    })
  }

  async changeSubject() {
    // The subject is already the new kind here, while the ticks still belong to the former one.
    // They are read before the lists are emptied, so that turnTo can put them by.
    const { page, subject, available, assigned } = this
    // What is ticked now belongs to another kind.
    Object.assign(this, { lists: undefined, available: [], assigned: [] }, this._ticks.turnTo(subject, { available, assigned }))
    const request = () => this._assignments.getItems(page!.root, { id: page!.id, assignmentSubject: subject })
    await this.reading.follow(request, lists => this.show(lists), () => notify(`Error loading list of ${subject}`, 'error', 5000))
  }

  assign() {
    const { subject, available: ids, page } = this
    // An id of "12,15" makes "banks" out of "bank" in the question, and "12" leaves it.
    const target = `${page!.target}${page!.id.includes(',') ? 's' : ''}`
    // The service's function is handed over without its object, so it must not rely on "this".
    return this.move(ids, this._assignments.assignItems, `Unable to assign to ${subject}`, {
      title: `Assign Selected ${subject}`,
      text: `Are you sure you want to assign all ${ids.length} ${subject} to the selected ${target}?`,
    })
  }

  remove() {
    const { subject, assigned: ids, page } = this
    return this.move(ids, this._assignments.removeItems, `Unable to remove ${subject}`, {
      title: 'Unassign All',
      text: `Are you sure you want to unassign all ${ids.length} ${subject} from ${page!.target}?`,
    })
  }

  async cascade() {
    const { assigned: ids, subject, lists } = this
    const { CascadeActionUrl: url, CascadeActionName: name = '', CascadeActionDescription: description = '' } = lists ?? {}
    // Without an address from the lists, or without a tick, there is nothing to ask or send.
    if (!url || !ids.length) return
    if (ids.length > 1 && !lists?.CascadeAllowMultiple) {
      return notify(`You may select only one of the ${subject} if you want to ${description}`, 'info', 5000)
    }
    const text = `Are you sure you want to ${description}? There are ${ids.length} selected ${subject}.`
    const telling = { agrees: asksForMany(ids, { title: name, text }), ...tell(`Error trying to ${description}`) }
    const done = await act(() => this._assignments.cascade(url, [...ids]), telling)
    // The answer comes wrapped, so even a null one counts as done and is told as "No troops were
    // assigned."
    if (done) notify(cascadeText(done.answer), 'info', 5000)
  }

  private async move(ids: string[], request: typeof assignEntitiesService.assignItems, failure: string, question: Question) {
    if (!ids.length) return
    const { page, subject } = this
    const change = { id: page!.id, assignmentSubject: subject, subjectIds: [...ids] }
    const done = await act(() => request(page!.root, change), { agrees: asksForMany(ids, question), ...tell(failure) })
    // A late answer has nothing to say about another kind.
    if (done && subject === this.subject) this.show(done.answer)
  }

  /** What is ticked stays so where it still stands. */
  private show(lists: AssignmentLists) {
    this.lists = lists
    // An entry that has just moved loses its tick here, and doesn't get one in the other list.
    this.available = this.available.filter(isIn(lists.Available))
    this.assigned = this.assigned.filter(isIn(lists.Assigned))
  }
}

const isIn = (entries: ListEntry[]) => (id: string) => entries.some(({ Value }) => Value === id)
const asksForMany = (ids: string[], question: Question) => (ids.length > 1 ? () => confirm(question) : undefined)
const tell = (failure: string) => ({ failed: () => notify(failure, 'error', 5000) })
