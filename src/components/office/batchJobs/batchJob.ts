/*
 * Describes a submitted job, tells whether it has a report to fetch, and opens that report outside
 * the app once the user has agreed.
 */
import { confirm } from '@/platform/dialogs'
import { openOutside } from '@/platform/outside'
import { path } from '@/services/requests/path'
import { atServer } from '@/services/requests/serverAddress'

export interface BatchJob {
  id: number
  job_name: string
  job_type: string
  status: string
  submitted_by: string
  submitted_date: string
  completed_date: string
}

const reportTypes = ['Process Reports', 'Process Archive Reports']

/**
 * Both must hold: a completed job of another type has no output, nor has a report that is still
 * queued.
 */
export const hasOutput = (job: BatchJob) => job.status === 'Completed' && reportTypes.includes(job.job_type)

export async function downloadOutput({ id }: BatchJob) {
  const agreed = await confirm({ title: 'Download Report', text: 'Are you sure want to download this report ?' })
  if (agreed) openOutside(atServer(path`/webapi/api/batchJobs/downloadreport/${id}`))
}
