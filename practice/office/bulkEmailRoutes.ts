/*
 * Staff write, save, send and delete mails to groups of users here, through an HTML form and JSON
 * lists. Drafts and sent mails share `council.bulkEmails`; only the `sent` date tells them apart,
 * and both saving and deleting refuse a mail that has it. Saving merges the stored mail with the
 * posted form into a new object, works out the addresses, and stores the result last, so a refusal
 * leaves the stored mail as it was.
 */
import { html } from 'hono/html'
import type { BulkEmailRow } from '@/components/office/bulkEmail/bulkemailService'
import { found } from '../server/guard'
import { done, formField, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { mailGroups, recipientsOf, type BulkEmail } from './bulkEmailRecords'
import { onlyStaff, optionsOf, plainText, portedChoices, readIds, showMoment, type Posted } from './officeForms'
import { troopOptions, troopsIn, unitsIn } from './organisations'

const wasSent = refused({ Message: 'This email has been sent already.' })

export const routes: Subject = (app, council) => {
  const all = council.bulkEmails
  const byId = (id?: string) => found(all.get(Number(id)))
  app.use('/ported/bulkemail/*', onlyStaff)

  app.get('/ported/bulkemail/list', c => c.json([...all.values()].map(({ id, subject, sent }): BulkEmailRow =>
    ({ EmailID: id, Subject: subject, SentDateString: showMoment(sent) }))))
  app.get('/ported/bulkemail/create', c => c.html(page()))
  app.get('/ported/bulkemail/detail', c => c.html(page(byId(c.req.query('id')))))

  // Each entry runs per request, so a list reflects the council's current records. The query
  // carries earlier choices as comma-separated ids, which narrow the units and troops offered
  // next.
  const lists: Record<string, (query: Posted) => Parameters<typeof portedChoices>[0]> = {
    'GetInitialDropdownData/': () => mailGroups,
    'GetDistricts': () => optionsOf(council.districts.values()),
    'GetServiceUnits': ({ districts }) => optionsOf(unitsIn(council, readIds(districts))),
    'GetTroopsForServiceUnit': ({ districts, serviceUnits }) => troopOptions(troopsIn(council, readIds(districts), readIds(serviceUnits))),
    'GetCupboards': () => optionsOf(council.cupboards.values()),
  }
  for (const [action, list] of Object.entries(lists)) {
    app.get(`/ported/bulkemail/${action}`, c => c.json(portedChoices(list(c.req.query()))))
  }

  app.post('/ported/bulkemail/save', async (c) => {
    const { id, opt, userOptions, active } = c.req.query()
    const form = await c.req.parseBody() as Posted
    // An id of 0, which the page for a new mail sends, or one that is no number counts as a new
    // mail.
    const known = Number(id) ? byId(id) : undefined
    if (known?.sent) return c.json(wasSent)
    // The group is fixed by the first save: a draft keeps its own and `opt` is ignored. For a new
    // mail, `opt` must match a group's value, so 5 finds Cupboards and 4 finds nothing.
    const group = known?.group ?? found(mailGroups.find(({ value }) => value === Number(opt)))
    // A draft keeps its id, group, ids and `below`; only subject and body come from the form. A
    // new id is one above the highest: 401 and 402 give 403, and an empty map gives 401.
    const email: BulkEmail = {
      ...known ?? { id: Math.max(400, ...all.keys()) + 1, group, ids: readIds(form[group.key]), below: userOptions === '1' },
      subject: form.Subject ?? '',
      body: form.Body ?? '',
    }
    // Checked for drafts too, so a mail that would reach nobody can't even be saved. The set holds
    // an address once, however many roles share it.
    const recipients = recipientsOf(council, email)
    if (!recipients.size) return c.json(refused({ Message: 'Nobody in this group has an account.' }))
    if (active === 'true') {
      email.sent = council.now()
      for (const to of recipients) council.mail.push({ to, subject: email.subject, text: email.body })
    }
    all.set(email.id, email)
    return c.json(done('The email has been saved.'))
  })

  app.post('/ported/bulkemail/delete', (c) => {
    const { id, sent } = byId(c.req.query('id'))
    if (sent) return c.json(wasSent)
    all.delete(id)
    return c.json(done('The email has been deleted.'))
  })
}

/**
 * The spread adds singleOpt2 to singleOpt5, all labelled "Users", after the five boxes named here.
 */
const boxes = {
  singleOpt1: 'Send to',
  Opt2: 'Districts',
  Opt3: 'Service Units',
  Opt4: 'Troops',
  Opt5: 'Cupboards',
  ...Object.fromEntries([2, 3, 4, 5].map(number => [`singleOpt${number}`, 'Users'])),
}

const recipientBoxes = () => Object.entries(boxes).map(([id, label]) =>
  html`<div id="${id}div"><label>${label}</label><div id="${id}"></div></div>`)

/**
 * The body is reduced to text and split, so `<p>A</p><p>B</p>` shows as two paragraphs, without
 * the writer's other markup.
 */
const sentPage = ({ subject, body, group, sent }: BulkEmail) => html`
<h3>${subject}</h3>
<p>To: ${group.text}, on ${showMoment(sent)}</p>
${plainText(body).split('\n').map(line => html`<p>${line}</p>`)}
<button class="btn" data-click="bulkemail.cancel()">Back</button>`

/**
 * A sent mail can only be read. A draft shows its group as plain text, since saving won't change
 * it; only a new mail gets the boxes for choosing recipients.
 */
const page = (email?: BulkEmail) => (email?.sent ? sentPage(email) : html`
<form action="/ported/bulkemail/save?id=${email?.id ?? 0}" method="post">
  <h3>${email ? 'Edit Email' : 'New Email'}</h3>
  <div id="msgbox"></div>
  ${email ? html`<p>To: ${email.group.text}</p>` : recipientBoxes()}
  ${formField({ id: 'Subject', label: 'Subject', value: email?.subject, required: true })}
  ${formField({ id: 'Body', label: 'Message', value: email?.body, long: true, required: true })}
  <div class="buttons">
    <button type="button" class="btn" data-click="bulkemail.cancel()">Cancel</button>
    <button type="button" class="btn btn-warning" data-click="bulkemail.save(${String(Boolean(email))}, false)">Save</button>
    <button class="btn btn-primary" data-click="bulkemail.save(${String(Boolean(email))}, true)">Send</button>
  </div>
</form>`)
