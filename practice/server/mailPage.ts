import { html, raw } from 'hono/html'
import type { Mail } from '../council/model'

/** Some mails are markup that a user wrote. Their tags go; their entities stay, for the browser to read. */
const wordsOf = (text: string) => raw(text.replace(/<\/p>|<br ?\/?>/g, '\n').replace(/<[^>]*>/g, '').replaceAll('<', '&lt;'))

const letter = ({ to, subject, text, link }: Mail) => html`
  <article>
    <h2>${subject}</h2>
    <p>To ${to}</p>
    <p style="white-space: pre-line">${wordsOf(text)}</p>
    ${link && html`<p><a href="/${link}">${link}</a></p>`}
  </article>`

/** All that the council would have sent, the newest first, with links that lead into the app. */
export const mailPage = (mail: Mail[]) => html`<!doctype html>
<html lang="en">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>Practice Mail</title>
  <link rel="icon" href="data:,">
  <body style="max-width: 40rem; margin: auto; padding: 1rem; font-family: system-ui; overflow-wrap: anywhere">
    <h1>Practice Mail</h1>
    ${mail.length ? [...mail].reverse().map(letter) : html`<p>Nothing has been sent yet.</p>`}
  </body>
</html>`
