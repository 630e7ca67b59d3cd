import type { Context } from 'hono'
import { html } from 'hono/html'
import type { FormMessage } from '@/services/requests/formResult'
import { removeRole } from '../accounts/users'
import type { Council, Role, RoleName, Switchable } from '../council/model'
import { staff } from '../council/staff'
import { acting, found, type Env } from '../server/guard'
import { done, formFrame, refused, type Markup } from '../server/ported'
import type { App } from '../server/subject'
import { contactReasons, faults, hiddenField, readPosted, screenForm, type Posted } from './formParts'

/** Gives ids from above all that are taken: a deleted record leaves its id to nobody. */
export function idsAfter(taken: Map<number, unknown>) {
  let last = 0
  const catchUp = () => taken.forEach((_record, id) => { last = Math.max(last, id) })
  catchUp()
  return () => {
    // Uploads add records too.
    catchUp()
    return ++last
  }
}

/** Nobody acts for what is gone. */
export function dropRoles(council: Council, record: object) {
  for (const role of [...council.roles.values()]) if (Object.values(role).includes(record)) removeRole(council, role)
}

interface Named extends Switchable { id: number, name: string }

/** Records of one kind that the office lists, and keeps with the server's forms. Each form has the field "Name". */
export interface Register<T extends Named> {
  entity: string
  alias: string
  title: string
  all: Map<number, T>
  /** Who beside the staff may list and change some, and which. */
  keepers?: Partial<Record<RoleName, (role: Role) => T[]>>
  /** They also add, switch and delete them. Else only the staff does. */
  ownedByKeepers?: boolean
  row(record: T): object
  content(record: T | undefined, role: Role): Markup
  reasons?(form: Posted, known: T | undefined): FormMessage[]
  /** A new record, which `fill` then completes. */
  make(id: number, form: Posted, role: Role): T
  fill(record: T, form: Posted): void
  /** Why it can't be deleted. */
  obstacle?(record: T): string | false
  removed?(record: T): void
  /** Where a deletion doesn't answer a form result. */
  deletionAnswer?: true
  /** The action that switches it, and whether that answers a form result and not a text. */
  activation?: { action: string, answersResult?: boolean }
  /** The page of a volunteer's own record. */
  own?: { of(role: Role): T | undefined, content?(record: T): Markup }
}

/** Gives back how a role finds one of those that it may list and change. */
export function keepRegister<T extends Named>(app: App, council: Council, register: Register<T>) {
  const { entity, alias, title, all, keepers = {}, ownedByKeepers, activation, own } = register
  const root = `/ported/${entity}/`
  const nextId = idsAfter(all)
  const keeper = (c: Context<Env>) => acting(c, ...staff, ...Object.keys(keepers) as RoleName[])
  const owner = (c: Context<Env>) => (ownedByKeepers ? keeper(c) : acting(c, ...staff))
  const visibleTo = (role: Role) => keepers[role.name]?.(role) ?? [...all.values()]
  const byId = (role: Role, id: unknown) => found(visibleTo(role).find(record => record.id === Number(id)))

  const page = (role: Role, record?: T) => formFrame(
    { title: `${record ? 'Edit' : 'Add'} ${title}`, alias, action: `${root}save` },
    html`${hiddenField('Id', record?.id)}${register.content(record, role)}`,
  )

  function save(form: Posted, role: Role, known?: T) {
    const name = form.Name ?? known?.name ?? ''
    const isTaken = [...all.values()].some(other => other !== known && other.name.toLowerCase() === name.toLowerCase())
    const reasons = [
      ...faults({ Name: name ? isTaken && `There is one named ${name} already.` : 'Please enter a name.' }),
      ...register.reasons?.(form, known) ?? [],
      ...contactReasons(form),
    ]
    if (reasons.length) return refused(...reasons)
    const record = Object.assign(known ?? register.make(nextId(), form, role), { name })
    register.fill(record, form)
    all.set(record.id, record)
    return done(`${name} has been saved.`)
  }

  app.get(`${root}list`, c =>
    c.json(visibleTo(keeper(c)).map(record => ({ Id: record.id, Active: !record.inactive, ...register.row(record) }))))
  app.get(`${root}create`, c => c.html(page(owner(c))))
  app.get(`${root}edit`, c => c.html(page(keeper(c), byId(keeper(c), c.req.query('id')))))

  app.post(`${root}save`, async (c) => {
    const form = await readPosted(c)
    return c.json(form.Id ? save(form, keeper(c), byId(keeper(c), form.Id)) : save(form, owner(c)))
  })

  app.post(`${root}delete`, (c) => {
    const record = byId(owner(c), c.req.query('id'))
    const obstacle = register.obstacle?.(record)
    if (obstacle) return c.json({ ...refused({ Message: obstacle }), Message: obstacle })
    all.delete(record.id)
    register.removed?.(record)
    dropRoles(council, record)
    return c.json(register.deletionAnswer ?? done(`${record.name} has been deleted.`))
  })

  if (activation) {
    app.post(root + activation.action, (c) => {
      const record = byId(owner(c), c.req.query('id'))
      record.inactive = !record.inactive
      const text = `${record.name} is ${record.inactive ? 'inactive' : 'active'} now.`
      return c.json(activation.answersResult ? done(text) : text)
    })
  }

  if (own) {
    app.get(`${root}information`, (c) => {
      const record = found(own.of(acting(c)))
      return c.html(screenForm(alias, `${root}information`, own.content?.(record) ?? register.content(record, acting(c))))
    })
    app.post(`${root}information`, async c => c.json(save(await readPosted(c), acting(c), found(own.of(acting(c))))))
  }
  return byId
}
