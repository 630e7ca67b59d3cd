/*
 * Drives the control panel pages that start a server job. An entry of jobPages supplies the label,
 * the request and the closing message; the controller loads the councils and keeps the chosen one.
 * Both kinds of job end in one function, which sends them and tells the result.
 */
import { FormRecord } from '@/forms/form'
import { notify } from '@/platform/dialogs'
import { act, pleaseWait } from '@/services/requests/act'
import { ChoiceList } from '../choices/ChoiceList'
import { controlPanelService as service } from './controlPanelService'

interface Job<Args extends unknown[]> { label: string, send: (...args: Args) => Promise<unknown>, done: string }

interface JobPage {
  job: Job<[councilId: number]>
  offersAll?: boolean
  /** A second button, which doesn't look at the council. */
  globalJob?: Job<[]>
}

const everyCouncil = { id: -1, name: 'All' }

/** By the names of their routes. */
export const jobPages: Record<string, JobPage> = {
  cparchivelinks: {
    job: { label: 'Initialize Archive Links', send: service.initializeArchiveLinks, done: 'Initialize archive links complete' },
    offersAll: true,
  },
  cpdashboard: {
    job: {
      label: 'Refresh Dashboard',
      send: service.initializeDashboard,
      done: 'Selected Council\'s entities\' dashboard scheduled for refresh',
    },
  },
  cpcache: {
    job: { label: 'Clear Council Cache', send: service.clearCouncilCache, done: 'Selected Council\'s Cache is Cleared' },
    globalJob: { label: 'Clear Global Cache', send: service.clearGlobalCache, done: 'Global Cache is Cleared' },
  },
}

/** A page that starts a job of the server for one council. */
export class CouncilJobController {
  form = new FormRecord()
  councilId: number | null = null
  councils = new ChoiceList(async () => {
    const listed = await service.getCouncils() ?? []
    // The filter keeps -1 and positive ids, so 0 is never offered. An entry with id 1 and name
    // "Silver Creek Council" gets the text "1 - Silver Creek Council".
    return (this.page.offersAll ? [everyCouncil, ...listed] : listed)
      .filter(({ id }) => id === everyCouncil.id || id > 0)
      .map(({ id, name }) => ({ value: id, text: `${id} - ${name}` }))
  })

  constructor(readonly page: JobPage) {}

  init() {
    return this.councils.load()
  }

  runForCouncil() {
    // Null means that nothing is chosen yet; -1, for all councils, is a real choice and passes.
    if (this.councilId === null) return notify('Please select a council', 'error', 5000)
    return run(this.page.job, this.councilId)
  }

  runForAll() {
    // Call it only on a page with a globalJob, as run takes the job apart at once.
    return run(this.page.globalJob!)
  }
}

/**
 * Args ties a job to its arguments: a council's job can't be run without an id.
 */
async function run<Args extends unknown[]>({ send, done }: Job<Args>, ...args: Args) {
  const sent = await act(() => send(...args), { text: pleaseWait, failed: message => notify(message, 'error', 5000) })
  if (sent) notify(done, 'info', 5000)
}
