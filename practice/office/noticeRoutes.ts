/*
 * Lets staff list, edit, switch and delete the office's messages and tasks. `keep` sets up what
 * both kinds share and returns the lookup that the other routes use. A save reads the form,
 * gathers all objections through `faults`, and replaces the stored record only if there are none.
 */
import { showDay } from '@/services/tools/days'
import { day } from '../council/dates'
import { nextId } from '../council/ids'
import type { Council } from '../council/model'
import { acting, found } from '../server/guard'
import { done, refused } from '../server/ported'
import type { App, Subject } from '../server/subject'
import { messagePage, taskPage } from './noticePages'
import { dueDayOf, tiers, type Notice } from './noticeRecords'
import { faults, onlyStaff, readUsDay, type Posted } from './officeForms'

/**
 * Browsers post only ticked boxes, so a role is chosen if its field is there. Going through
 * `tiers` ignores unknown names.
 */
const audienceOf = (form: Posted) => ({ priority: form.Priority ?? 'Normal', roles: tiers.filter(tier => form[`Tier ${tier}`]) })
const lacksRoles = (form: Posted) => !audienceOf(form).roles.length && 'Please choose at least one role.'

export const routes: Subject = (app, council) => {
  messageRoutes(app, council)
  taskRoutes(app, council)
}

/** Deleting and switching, the same for both kinds. `objection` tells why one has to stay. */
function keep<Kind extends Notice>(app: App, entity: string, all: Map<number, Kind>, objection?: (notice: Kind) => string | undefined) {
  const byId = (id?: string) => found(all.get(Number(id)))
  // Hono runs handlers in the order they were added, so `keep` must be called before a kind's
  // other routes are registered, or they would answer without this guard.
  app.use(`/ported/${entity}/*`, onlyStaff)
  app.post(`/ported/${entity}/delete`, (c) => {
    const notice = byId(c.req.query('id'))
    const Message = objection?.(notice)
    if (Message) return c.json(refused({ Message }))
    all.delete(notice.id)
    return c.json(done(`The ${entity} has been deleted.`))
  })
  app.post(`/ported/${entity}/toggleactivestate`, (c) => {
    const notice = byId(c.req.query('id'))
    // Changes the stored notice itself, so dashboards follow at once.
    notice.active = !notice.active
    return c.json(`The ${entity} is ${notice.active ? 'active' : 'inactive'} now.`)
  })
  return byId
}

function messageRoutes(app: App, council: Council) {
  const all = council.officeMessages
  const byId = keep(app, 'message', all)

  app.get('/ported/message/list', c => c.json([...all.values()].map(message => ({
    MessageID: message.id,
    Active: message.active,
    PriorityName: message.priority,
    Subject: message.title,
    TiersFormatted: message.roles.join(', '),
    AutoRemoveDateFormatted: showDay(message.removeOn),
    Sender: message.sender,
    SentDateFormatted: showDay(message.sentOn),
  }))))
  app.get('/ported/message/create', c => c.html(messagePage()))
  app.get('/ported/message/edit', c => c.html(messagePage(byId(c.req.query('id')))))

  app.post('/ported/message/save', async (c) => {
    const { firstName, lastName } = acting(c).user
    const form = await c.req.parseBody() as Posted
    const known = form.Id ? byId(form.Id) : undefined
    // Of a message that has been sent, only its readers can change.
    const wording = known?.sentOn ? known : {
      title: form.Subject?.trim() ?? '',
      body: form.Body ?? '',
      sender: `${firstName} ${lastName}`,
      removeOn: readUsDay(form.AutoRemoveDate),
      sentOn: form.SendMessage?.toLowerCase() === 'true' ? day(council) : undefined,
    }
    const reasons = faults({
      Subject: !wording.title && 'Please enter a subject.',
      Body: !wording.body && 'Please enter a message.',
      Roles: lacksRoles(form),
    })
    if (reasons.length) return c.json(refused(...reasons))
    // An edited notice keeps its id and its state, so saving doesn't switch an inactive one back
    // on.
    const { id = nextId(all), active = true } = known ?? {}
    // The order matters: for a sent message `wording` is the whole old record, and the priority
    // and roles from the form must come after it to replace the old ones.
    all.set(id, { ...wording, ...audienceOf(form), id, active })
    return c.json(done('The message has been saved.'))
  })
}

function taskRoutes(app: App, council: Council) {
  const all = council.officeTasks
  // Finds the first task tied to this one. Without the test for an id, a new task's undefined
  // would match every task that has no tie.
  const tiedTo = (id?: number) => [...all.values()].find(task => id && task.tiedTo === id)
  // A task that others are tied to can't be deleted, since they would lose their due date.
  const byId = keep(app, 'task', all, ({ id }) => tiedTo(id) && `The task "${tiedTo(id)!.title}" is tied to this one.`)

  app.get('/ported/task/list', c => c.json([...all.values()].map(task => ({
    TaskID: task.id,
    Active: task.active,
    Priority: task.priority,
    Name: task.title,
    TiedToTask: all.get(task.tiedTo ?? 0)?.title ?? '',
    Tiers: task.roles.join(', '),
    DueDateFormatted: showDay(dueDayOf(council, task)),
  }))))
  app.get('/ported/task/create', c => c.html(taskPage(council)))
  app.get('/ported/task/edit', c => c.html(taskPage(council, byId(c.req.query('id')))))

  app.post('/ported/task/save', async (c) => {
    const form = await c.req.parseBody() as Posted
    const known = form.Id ? byId(form.Id) : undefined
    const title = form.Name?.trim() ?? ''
    // "None" is posted as 0, which no task has as its id, so there is no tie.
    const tie = all.get(Number(form.TiedToTaskId))
    // A tied task stores no day of its own, even if one was posted. Moving the other task's date
    // therefore moves this one too.
    const due = tie ? undefined : readUsDay(form.DueDate)
    // A task with others tied to it can't take a tie: if 302 hangs on 301 and 301 were tied to
    // 303, 302 would find no due date. The due date is required only without a tie.
    const reasons = faults({
      Name: !title && 'Please name the task.',
      Roles: lacksRoles(form),
      TiedToTaskId: tie && tiedTo(known?.id) && 'Other tasks are tied to this one.',
      DueDate: !tie && !due && 'Please enter a due date.',
    })
    if (reasons.length) return c.json(refused(...reasons))
    const { id = nextId(all), active = true } = known ?? {}
    all.set(id, { ...audienceOf(form), id, active, title, body: form.Notes ?? '', due, tiedTo: tie?.id })
    return c.json(done('The task has been saved.'))
  })
}
