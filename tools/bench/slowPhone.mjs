import { median } from './figures.mjs'

// The figures of the developer tools' own "Slow 4G".
const slowLine = { offline: false, latency: 562.5, downloadThroughput: 1_440_000 / 8, uploadThroughput: 675_000 / 8 }

/** Opens the sign-in screen on a cheap phone with a bad connection and an empty cache, and types a name. */
async function openSignIn(browser, { address }) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await devTools.send('Network.emulateNetworkConditions', slowLine)
  await page.goto(`${address}/#/login`, { waitUntil: 'commit' })
  await page.locator('input').first().fill('troop')
  return page
}

/** How long it takes until one can type a user name. */
export async function signInScreen(browser, app, emptyPage) {
  const timeOf = async (site) => {
    const times = []
    while (times.length < 5) {
      const page = await openSignIn(browser, site)
      times.push(await page.evaluate(() => Math.round(performance.now())))
      await page.close()
    }
    site.close()
    return median(times)
  }
  console.log(`Sign-in screen ready after ${await timeOf(app)} ms; an empty page of the same framework and router after ${
    await timeOf(emptyPage)} ms (slow 4G, processor slowed 4 times, median of 5)`)
  return true
}

/** From the press on Sign In, by way of the menu, to a transfer whose girls can be chosen. */
export async function wayToAForm(browser, app) {
  const limit = 7
  const page = await openSignIn(browser, app)
  await page.locator('input[type=password]').pressSequentially('cookies', { delay: 600 })
  const requests = []
  page.on('requestfinished', request => requests.push(request))
  const start = Date.now()
  await page.getByRole('button', { name: 'Sign In' }).click()
  await page.getByRole('button', { name: 'Transfer', exact: true, includeHidden: true }).dispatchEvent('click')
  await page.getByText('Quantity:').waitFor()
  const time = Date.now() - start
  const overTheLine = requests
    .map(request => ({ url: request.url(), ...request.timing() }))
    // What the sign-in screen was still fetching ahead is no trip of this way.
    .filter(({ startTime, responseEnd }) => startTime >= start && responseEnd >= slowLine.latency / 2)
  await page.close()
  app.close()
  const trips = longestChain(overTheLine)
  console.log(`From Sign In to a transfer form: ${time} ms, ${overTheLine.length} requests, ${trips} trips in a row, of ${limit} allowed`)
  return trips <= limit
}

/** The most requests of which each began after the one before had ended. */
function longestChain(timings) {
  const spans = timings.map(({ startTime, responseEnd }) => ({ from: startTime, to: startTime + responseEnd }))
  const chain = []
  for (const span of spans.sort((a, b) => a.to - b.to)) if (!chain.length || span.from >= chain.at(-1).to) chain.push(span)
  return chain.length
}
