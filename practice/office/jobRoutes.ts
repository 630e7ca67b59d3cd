/*
 * Shows submitted jobs and hands out their reports. Both routes go through `jobsOf`, so the list
 * and the download keep to the same rule about whose jobs a caller may see.
 */
import type { BatchJob } from '@/components/office/batchJobs/batchJob'
import type { Role } from '../council/model'
import { staff } from '../council/staff'
import { acting, found } from '../server/guard'
import type { Subject } from '../server/subject'
import type { Job } from './jobRecords'
import { showMoment } from './officeForms'

export const routes: Subject = (app, council) => {
  /** The staff see all jobs, the others their own. */
  const jobsOf = ({ name, user }: Role) => council.jobs.filter(job => job.user === user || staff.includes(name))

  const entry = ({ id, name, type, user, submitted, completed }: Job): BatchJob => ({
    id,
    job_name: name,
    job_type: type,
    status: completed ? 'Completed' : 'Queued',
    submitted_by: `${user.firstName} ${user.lastName}`,
    submitted_date: showMoment(submitted),
    completed_date: showMoment(completed),
  })

  // Newest first. `reverse` works in place, but on the new array from `filter`, so `council.jobs`
  // keeps its order.
  app.get('/webapi/api/batchjobs', c => c.json(jobsOf(acting(c)).reverse().map(entry)))

  app.get('/webapi/api/batchJobs/downloadreport/:id', (c) => {
    // Another user's job is looked up as if it didn't exist, unless the caller is staff. A job
    // without output gives an empty file.
    const { id, output = '' } = found(jobsOf(acting(c)).find(job => job.id === Number(c.req.param('id'))))
    return c.body(output, 200, {
      'Content-Type': 'text/csv; charset=utf-8',
      'Content-Disposition': `attachment; filename=Report-${id}.csv`,
    })
  })
}
