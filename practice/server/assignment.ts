import type { Context, Hono } from 'hono'
import { html } from 'hono/html'
import type { AssignmentLists, AssignmentRequest } from '@/components/organisation/assignEntities/assignEntitiesService'
import type { Role, RoleName } from '../council/model'
import { staff } from '../council/staff'
import { acting, found, refuse, type Env } from './guard'

/** A set of ids, or what acts as one. */
export interface Assigned { has(id: number): boolean, add(id: number): unknown, delete(id: number): unknown }

/** A kind of what can be assigned to a record, by the word that the dialog uses for it. */
export interface AssignmentSubject {
  all: (role: Role) => { id: number, name: string }[]
  /** The ids that one record has. */
  of: (record: number, role: Role) => Assigned
  notes?: string
  /** A further action for what is assigned to these records. */
  more?: (ids: string) => Omit<AssignmentLists, 'Available' | 'Assigned' | 'Notes'>
}

/** The form and the actions with which the office, and `others` for what is theirs, assign things to a record of one kind. */
export function assignment(
  app: Hono<Env>, form: string, target: string, subjects: Record<string, AssignmentSubject>, ...others: RoleName[]
) {
  const root = `/ported/${form}/`
  const assigning = (c: Context<Env>) => acting(c, ...staff, ...others)
  const recordsOf = (id = '') => id.split(',').map(Number)
  const subjectOf = (name = '') => subjects[name] ?? refuse('Please choose what to assign.')

  const lists = (role: Role, ids = '', { all, of, notes, more }: AssignmentSubject): AssignmentLists => {
    const records = recordsOf(ids).map(record => of(record, role))
    const has = (id: number) => records.every(record => record.has(id))
    const entries = all(role).map(({ id, name }) => ({ Text: name, Value: String(id), has: has(id) }))
    const part = (assigned: boolean) => entries.filter(entry => entry.has === assigned).map(({ Text, Value }) => ({ Text, Value }))
    return { Available: part(false), Assigned: part(true), Notes: notes, CascadeActionUrl: null, ...more?.(ids) }
  }

  app.get(`${root}index`, (c) => {
    assigning(c)
    return c.html(html`
      <form>
        <h3>Assign to this ${target}</h3>
        <input type="hidden" id="RootUrl" value="${root}index">
        <input type="hidden" id="AssigneeId" value="${c.req.query('id')}">
        <input type="hidden" id="AssignmentTarget" value="${target}">
        <select id="AssignmentSubject">
          <option value=""></option>
          ${Object.keys(subjects).map(name => html`<option>${name}</option>`)}
        </select>
        <select id="Items_Available" multiple></select>
        <select id="Items_Assigned" multiple></select>
        <div><p id="notes"></p></div>
        <p class="commandArea"><button data-click="assign.cancel()">Close</button></p>
      </form>`)
  })

  app.get(`${root}getitems`, c => c.json(lists(assigning(c), c.req.query('id'), subjectOf(c.req.query('assignmentSubject')))))

  for (const [action, change] of [['assignitems', 'add'], ['removeitems', 'delete']] as const) {
    app.post(root + action, async (c) => {
      const role = assigning(c)
      const { id, assignmentSubject, subjectIds } = await c.req.json<AssignmentRequest>()
      const subject = subjectOf(assignmentSubject)
      const records = recordsOf(id).map(record => subject.of(record, role))
      const items = subjectIds.map(id => found(subject.all(role).find(item => item.id === Number(id))))
      for (const record of records) for (const item of items) record[change](item.id)
      return c.json(lists(role, id, subject))
    })
  }
}
