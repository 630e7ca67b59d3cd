import { fetchServerPage } from '@/widgets/serverPages/page/fetchServerPage'
import { dataService } from '@/services/requests/dataService'
import { atServer } from '@/services/requests/serverAddress'

export interface ListEntry { Text: string, Value: string }

/** Everything of one kind, assigned or not, as each change answers it. */
export interface AssignmentLists {
  Available: ListEntry[]
  Assigned: ListEntry[]
  Notes?: string | null
  /** Absent where the kind has no further action. */
  CascadeActionUrl?: string | null
  CascadeActionName?: string
  CascadeActionDescription?: string
  CascadeAllowMultiple?: boolean
  CascadeLockShortDescription?: string
  CascadeLockLongDescription?: string
}

/** The kind of what is assigned, and the ids of what is chosen of it. */
export interface AssignmentRequest { id: string, assignmentSubject: string, subjectIds: string[] }

/** How many troops the further action reached. */
export type CascadeResult = Partial<Record<'assigned' | 'alreadyAssigned' | 'skippedForCommittedOrders', number>>

/** What the server's form tells. */
export interface AssignmentPage {
  heading?: string
  /** The address below which its requests go. */
  root: string
  /** One record, or several, "12,15", and what they are called. */
  id: string
  target: string
  subject: string
  subjects: ListEntry[]
  lists: AssignmentLists
}

/** Ids go back as texts, also those that came as numbers. */
const withTextId = ({ Text, Value }: ListEntry): ListEntry => ({ Text, Value: String(Value) })

async function lists(request: Promise<AssignmentLists>) {
  const answer = await request
  if (!Array.isArray(answer?.Available) || !Array.isArray(answer.Assigned)) throw new Error('No lists were answered')
  return { ...answer, Available: answer.Available.map(withTextId), Assigned: answer.Assigned.map(withTextId) }
}

export const assignEntitiesService = {
  /** Reads the server's form, whose elements are known by their ids. */
  async getPage(url: string): Promise<AssignmentPage> {
    const page = await fetchServerPage(url)
    if (!page.find('RootUrl')) throw new Error('This is no form for assignments')
    const entries = (id: string): ListEntry[] =>
      [...page.find<HTMLSelectElement>(id)?.options ?? []].map(({ text, value }) => ({ Text: text, Value: value }))
    return {
      heading: page.root.querySelector('h1, h2, h3, h4')?.textContent?.trim(),
      root: atServer(page.value('RootUrl').replace(/[^/]*$/, '')),
      id: page.value('AssigneeId'),
      target: page.value('AssignmentTarget'),
      subject: page.value('AssignmentSubject'),
      subjects: entries('AssignmentSubject').filter(({ Value }) => Value),
      lists: { Available: entries('Items_Available'), Assigned: entries('Items_Assigned'), Notes: page.find('notes')?.textContent?.trim() },
    }
  },

  getItems: (root: string, params: Omit<AssignmentRequest, 'subjectIds'>) =>
    lists(dataService.get(`${root}getitems`, { params: { ...params, nd: dataService.version() } })),
  assignItems: (root: string, request: AssignmentRequest) => lists(dataService.post(`${root}assignitems`, request)),
  removeItems: (root: string, request: AssignmentRequest) => lists(dataService.post(`${root}removeitems`, request)),
  cascade: (url: string, subjectIds: string[]) => dataService.post<CascadeResult>(atServer(url), { subjectIds }),
}
