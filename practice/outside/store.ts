/*
 * Makes the link to the online store on the host of the current request, and holds the page that
 * opens there. That page is fixed: it shows the same text whichever seller the link names.
 */
import type { Context } from 'hono'
import { html } from 'hono/html'

/** Where a customer is sent for cookies that are shipped. */
export const storeAddress = (c: Context, seller: 'girl' | 'troop', id: number) =>
  new URL(`/outside/store?${seller}=${id}`, c.req.url).href

export const storePage = html`<!doctype html>
<html lang="en">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>Practice Store</title>
  <link rel="icon" href="data:,">
  <body style="max-width: 40rem; margin: auto; padding: 1rem; font-family: system-ui">
    <h1>Practice Store</h1>
    <p>Here the online store would open. To order and pay in Biscova, go back and have the girl deliver.</p>
  </body>
</html>`
