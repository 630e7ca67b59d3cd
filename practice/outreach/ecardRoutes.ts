/*
 * Sends a girl's e-cards and reports on them. A request to send is checked as a whole, then
 * letterFor composes the mail for each customer in that customer's language and sendEcard takes it
 * over. The list and the single card build on ecardEntry, whose status is worked out from orders
 * and visits at each request and isn't stored.
 */
import { html } from 'hono/html'
import { languageOf } from '@/components/outreach/contactColumns'
import { letterTexts } from '@/components/outreach/sendEcard/letterTexts'
import { sentenceOf } from '@/components/outreach/sendEcard/personalMessage'
import type { EcardSeason, EcardSendRequest } from '@/components/outreach/sendEcard/sendEcardService'
import type { SentEcard } from '@/components/outreach/viewEcard/viewEcardService'
import { day } from '../council/dates'
import type { Council } from '../council/model'
import type { Customer, Ecard } from '../girlOrders/customerRecords'
import { girlMeant, hers, sendEcard } from '../girlOrders/customers'
import { acting, found, mayNot, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { approvedVideoOf } from './girlLinkFields'

/**
 * Days are compared as text. Without a start day the empty string comes before any day, so the
 * season counts as open.
 */
const isInSeason = (council: Council) => (council.preferences.order_dates.marketing_starts ?? '') <= day(council)

/**
 * An order outweighs a visit, so it is looked for first. It belongs to this card only if it refers
 * to the very same object, not to an equal copy.
 */
function statusOf(council: Council, ecard: Ecard) {
  if ([...council.customerOrders.values()].some(order => order.ecard === ecard)) return 'ORDERED'
  return ecard.visits.size ? 'VIEWED' : 'NO_RESPONSE'
}

const ecardEntry = (council: Council, ecard: Ecard): SentEcard => ({
  id: ecard.id,
  sent_timestamp: `${ecard.sent}T12:00:00`,
  status: statusOf(council, ecard),
  contact: ecard.customer.details,
})

/** The markup of the mail. What the girl has typed is escaped. */
function letterFor(council: Council, { girl, details }: Customer, sent: EcardSendRequest) {
  const language = languageOf(details)
  const texts = letterTexts[language]
  const cookies = council.products.map(({ code, name }) => ({ code, value: name }))
  // The video needs both the girl's wish and the approval. Without either the value is falsy and
  // the paragraph is left out.
  const video = sent.include_video_profile_url && approvedVideoOf(girl)
  // The names are put in through functions because a plain replacement string would give a special
  // meaning to signs such as $&. The girl's own lines are chosen by the customer's language, not
  // by hers.
  const paragraphs = [
    texts.salutation.replace(/<.*>/, () => details.first_name!),
    texts.email_message_1,
    texts.email_message_2,
    ...(language === 'ES' ? sent.messages_es : sent.messages_en).map(line => sentenceOf(line, language, cookies)),
    ...(video ? [`${texts.video} ${video}`] : []),
    texts.signOff.replace(/<.*>/, () => girl.firstName),
  ]
  // The paragraphs are plain text up to here, and the html template escapes each one as it is put
  // in. Markup added to them earlier would show up as text.
  return paragraphs.map(text => html`<p>${text}</p>`).join('')
}

/** The e-cards that a girl sends, and what has become of them. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/ecards/init', c => c.json<EcardSeason>({
    in_cookie_season: isInSeason(council),
    has_video_profile_url: !!approvedVideoOf(girlMeant(c, council)),
  }))

  app.get('/webapi/api/ecards', (c) => {
    const girl = girlMeant(c, council)
    const ecards = [...council.ecards.values()].filter(({ customer }) => customer.girl === girl)
    // A Map keeps the order of insertion, so reversing puts the latest added first. The list is a
    // fresh copy, and the council's own order stays.
    return c.json(ecards.reverse().map(ecard => ecardEntry(council, ecard)))
  })

  app.get('/webapi/api/ecards/:id', (c) => {
    const ecard = found(council.ecards.get(c.req.param('id')))
    // hers stands between finding the card and answering, as the id alone doesn't tell whether
    // this role may see the customer.
    const { details } = hers(council, acting(c), ecard.customer)
    const type = ecard.type + (details.language === 'ES' ? 'ES' : '')
    return c.json<SentEcard>({ ...ecardEntry(council, ecard), type, message: ecard.message })
  })

  app.post('/webapi/api/ecards', async (c) => {
    const sent = await c.req.json<EcardSendRequest>()
    const girl = girlMeant(c, council, sent.girl_id)
    if (!isInSeason(council)) refuse('The cookie sale hasn\'t started yet.')
    // All customers are looked up and compared with the girl before the first card is sent. One
    // foreign or unknown contact therefore stops the whole request and not just its own card.
    const cards = sent.ecard.map(({ contact_id, type }) => ({ customer: found(council.customers.get(contact_id)), type }))
    if (cards.some(({ customer }) => customer.girl !== girl)) mayNot()
    for (const card of cards) sendEcard(council, { ...card, message: letterFor(council, card.customer, sent) })
    return c.body(null, 204)
  })
}
