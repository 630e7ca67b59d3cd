import type { Council, User } from '../council/model'
import type { Records } from '../council/records'

export interface Job {
  id: number
  name: string
  /** The output of "Process Reports" and "Process Archive Reports" can be downloaded. */
  type: string
  user: User
  submitted: Date
  /** Absent while it waits. */
  completed?: Date
  /** A report's lines, comma-separated. */
  output?: string
}

declare module '../council/model' {
  interface Council { jobs: Job[] }
}

export const records: Records = { jobs: () => [] }

/** Puts work on the list of submitted jobs. This server does it at once, so it stands there as completed. */
export function submitJob(council: Council, job: Pick<Job, 'name' | 'type' | 'user' | 'output'>) {
  const entered: Job = { ...job, id: 601 + council.jobs.length, submitted: council.now(), completed: council.now() }
  council.jobs.push(entered)
  return entered
}

export function begin(council: Council) {
  const user = council.usersByName.get('council')!
  const units = [...council.units.values()].map(({ name, troops }) => `${name},${troops.length}`)
  const output = ['Service Unit,Troops', ...units].join('\r\n')
  submitJob(council, { user, name: 'Troops by Service Unit', type: 'Process Reports', output })
  submitJob(council, { user, name: 'Registration e-mails to new volunteers', type: 'Send Registration Emails' })
  submitJob(council, { user, name: 'Girl Balance Summary', type: 'Process Reports' }).completed = undefined
}
