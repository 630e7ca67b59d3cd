/*
 * Serves the council's own texts as small, complete HTML pages for signed-in users. The last part
 * of the address picks an entry from a fixed table, and one template sets its title and
 * paragraphs, with the council's name at the foot.
 */
import { html } from 'hono/html'
import type { Subject } from '../server/subject'
import { found, signedIn } from '../server/guard'

/**
 * The keys are the names in the address: "/cms/cookies/" shows "Our Cookies". A new entry is
 * enough for a new page.
 */
const pages: Record<string, [title: string, ...paragraphs: string[]]> = {
  'cookie-guide': [
    'The Cookie Guide',
    'Girls take orders, troops pick the cookies up at a cupboard, and everybody sells at booths: this is how a season goes.',
    'Count every box twice, sign for it once. What you take from a cupboard is yours until it is sold, moved on or given away.',
    'Booths work best in pairs: one girl greets, one hands over the cookies. A grown-up keeps the cash box.',
  ],
  'resources': ['Resources', 'Posters, order cards and door hangers are at your service unit\'s cookie meeting.'],
  'cookies': ['Our Cookies', 'Nine kinds, twelve packages to a case.'],
  'tips': ['Tips & Tools', 'Tell your customers what you are saving for. It is the best sales talk there is.'],
  'help': ['Help', 'Ask your troop\'s cookie manager first, then your service unit.'],
}

/** Pages that the council writes itself and the app shows in a frame. */
export const routes: Subject = (app, council) => {
  app.get('/cms/:page/', (c) => {
    signedIn(c)
    // An unknown name yields undefined, which can't be taken apart, so it goes through the guard
    // first. The first text is the title, the rest are paragraphs.
    const [title, ...paragraphs] = found(pages[c.req.param('page')])
    // The tag escapes plain strings, while the paragraphs, made with the same tag, go in as
    // markup.
    return c.html(html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 0; padding: 24px; font: 1.0625rem/1.6 system-ui, sans-serif; color: #241f18; background: #fff }
  h1 { margin: 0 0 16px; color: #1d5c3f; font-size: 1.75rem }
  p { max-width: 38em }
  small { color: #5f5648 }
</style>
<h1>${title}</h1>
${paragraphs.map(text => html`<p>${text}</p>`)}
<small>${council.name}</small>
</html>`)
  })
}
