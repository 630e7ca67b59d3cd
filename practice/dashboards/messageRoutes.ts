/*
 * Brings together three kinds of messages in one format: office messages, messages to a whole
 * troop and cheers for one girl. The last two share one stored list and differ in whether a girl
 * is set. Reading filters that list by the asking role, and writing appends to it, so its order is
 * the order of writing. Office messages are never changed here; putting one away records the role
 * and the message id, and later reads skip that pair.
 */
import dayjs from 'dayjs'
import type { MessageRecord } from '@/widgets/dashboard/dashboardEntries'
import { pictureUrl } from '../accounts/profiles'
import type { Role } from '../council/model'
import { girlName } from '../council/names'
import { girlsOf, troopsOf } from '../council/scope'
import { messagesFor, tasksFor } from '../office/noticeRecords'
import { acting, found, mayNot } from '../server/guard'
import type { Subject } from '../server/subject'
import type { TroopMessage } from './dashboardRecords'

/**
 * The ampersand must be replaced first: otherwise "<" would become "&lt;" and then "&amp;lt;".
 * Line breaks come last, so that their own tags aren't escaped.
 */
const asMarkup = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('\n', '<br>')

const messageEntry = ({ id, girl, writer, subject, text, date }: TroopMessage): MessageRecord => ({
  id,
  subject,
  message: asMarkup(text),
  date,
  sender: girlName(writer),
  image_url: pictureUrl(writer),
  type: girl ? 'CHEER' : 'MESSAGE_TROOP',
  status: 'UNREAD',
})

/** What the office, a troop's volunteers and its girls write to each other. */
export const routes: Subject = (app, council) => {
  // Lies above the ids 5001 and 5002 of the first messages; the next one written gets 6001.
  let lastId = 6000

  // New messages are added at the end, so reversing puts the newest first. filter has already made
  // a new array, so the stored list keeps its order.
  const newestFirst = (wanted: (message: TroopMessage) => boolean) => council.troopMessages.filter(wanted).reverse().map(messageEntry)
  // Cheers are left out here. A role with neither troop nor girl matches no message.
  const toTroop = (role: Role) => newestFirst(({ troop, girl }) => !girl && troop === (role.troop ?? role.girl?.troop))
  const fromOffice = (role: Role) => messagesFor(council, role)
    .filter(({ id }) => !council.dismissedMessages.has(`${role.id}:${id}`))
    .map((message): MessageRecord => ({ ...message, type: 'MESSAGE', status: 'READ' }))

  function write(message: Omit<TroopMessage, 'id' | 'date'>) {
    council.troopMessages.push({ ...message, id: ++lastId, date: dayjs(council.now()).format('YYYY-MM-DDTHH:mm:ss') })
  }

  app.get('/webapi/api/tasks', c => c.json(tasksFor(council, acting(c))))
  app.get('/webapi/api/messages/latest', c => c.json(toTroop(acting(c))[0] ?? null))

  app.get('/webapi/api/messages', (c) => {
    const role = acting(c)
    const type = c.req.query('type')
    // Any type other than MESSAGE_TROOP gets the office's messages.
    if (type) return c.json(type === 'MESSAGE_TROOP' ? toTroop(role) : fromOffice(role))
    // The check that a girl is set matters for volunteers: their role.girl is undefined, and would
    // equal the missing girl of each troop message.
    const cheers = newestFirst(({ girl }) => !!girl && girl === role.girl)
    return c.json([...cheers, ...toTroop(role), ...fromOffice(role)])
  })

  app.post('/webapi/api/messages', async (c) => {
    const { troop, user } = acting(c, 'Troop')
    const { subject = '', message = '' } = await c.req.json<{ subject?: string, message?: string }>()
    write({ troop: troop!, writer: user, subject, text: message })
    return c.body(null, 204)
  })

  /** A message of the office stays for all others. */
  app.delete('/webapi/api/messages/:id', (c) => {
    const role = acting(c)
    const id = Number(c.req.param('id'))
    // The id is looked up among the office's messages first, and among the troops' only when it
    // isn't there.
    if (council.officeMessages.has(id)) {
      council.dismissedMessages.add(`${role.id}:${id}`)
    } else {
      const message = found(council.troopMessages.find(message => message.id === id))
      // Deleting a troop message or cheer removes it for everybody, so girls may not do it, and
      // volunteers only within their own troops.
      if (role.girl || !troopsOf(council, role).includes(message.troop)) mayNot()
      council.troopMessages = council.troopMessages.filter(other => other !== message)
    }
    return c.body(null, 204)
  })

  app.get('/webapi/api/cheers/:id', (c) => {
    const girl = found(girlsOf(council, acting(c)).find(({ id }) => id === Number(c.req.param('id'))))
    return c.json(newestFirst(message => message.girl === girl))
  })

  app.post('/webapi/api/cheers', async (c) => {
    const role = acting(c, 'Girl', 'Troop')
    const { recipient_id, subject, message } = await c.req.json<{ recipient_id: number, subject: string, message: string }>()
    const girl = found(council.girls.get(Number(recipient_id)))
    // Girls may send cheers as well, but the recipient's troop must be within the sender's scope.
    if (!troopsOf(council, role).includes(girl.troop)) mayNot()
    write({ troop: girl.troop, girl, writer: role.user, subject, text: message })
    return c.body(null, 204)
  })
}
