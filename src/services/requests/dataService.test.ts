/*
 * Puts a mock in place of the global `fetch` and calls `dataService`, so that addresses, methods,
 * bodies and headers can be read from the recorded calls. The last two cases call the price and
 * text converters directly and send nothing.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CONFIG } from '@/app/config'
import { dataService } from './dataService'

const fetched = vi.fn<typeof fetch>(async () => Response.json({ ok: true }))

beforeEach(() => {
  fetched.mockClear()
  vi.stubGlobal('fetch', fetched)
  CONFIG.baseURL = 'https://council.example'
})
afterEach(() => {
  vi.unstubAllGlobals()
  CONFIG.baseURL = ''
})

// A path from the root and an address under the configured server stay as they are. All else is
// taken for a resource, so even another host's address ends up behind the prefix.
test.each([
  ['council/list', 'https://council.example/webapi/api/council/list'],
  ['/ported/user/list', '/ported/user/list'],
  ['https://council.example/ported/user/list', 'https://council.example/ported/user/list'],
  ['https://other.example/x', 'https://council.example/webapi/api/https://other.example/x'],
])('%s stands at %s', (resource, expected) => {
  expect(dataService.ensureUrl(resource)).toBe(expected)
})

test('every request reaches the configured server with the session\'s cookie', async () => {
  await dataService.get('/ported/user/list')
  await dataService.post('council/1', { name: 'Silver Creek' })
  await dataService.put('council/1', { name: 'Silver Creek' })
  await dataService.delete('council/1')
  const api = 'https://council.example/webapi/api/council/1'
  const json = { credentials: 'include', body: '{"name":"Silver Creek"}', headers: { 'Content-Type': 'application/json' } }
  expect(fetched.mock.calls).toMatchObject([
    ['https://council.example/ported/user/list', { method: 'GET', credentials: 'include' }],
    [api, { method: 'POST', ...json }],
    [api, { method: 'PUT', ...json }],
    [api, { method: 'DELETE', credentials: 'include' }],
  ])
})

// `content` sets no header for a form, which lets `fetch` derive the content type from the
// `URLSearchParams` body.
test('a form goes as a form', async () => {
  const form = new URLSearchParams({ Name: 'Zoë & Ada' })
  await dataService.post('/ported/user/save', form)
  const sent = fetched.mock.calls[0]![1]!
  expect([sent.body, sent.headers]).toEqual([form, undefined])
})

test('a page is an answer only where one was asked for', async () => {
  // A body can be read only once, so each of the two calls needs a `Response` of its own.
  fetched.mockImplementation(async () => new Response('<form>', { headers: { 'Content-Type': 'text/html; charset=utf-8' } }))
  expect(await dataService.get('/ported/user/edit', { page: true })).toBe('<form>')
  await expect(dataService.get('/ported/user/list')).rejects.toMatchObject({ status: 0 })
})

test('prices travel as cents in text', () => {
  // 1.005 * 100 is just under 100.5 in floating point, so plain rounding would give 100 where 101
  // is expected. Small amounts are padded to three digits: 5 cents become "005".
  expect([4, 12.99, '0.05', 0, null, 0.005, 1.005, 'free'].map(dataService.decimalToPriceAsText))
    .toEqual(['400', '1299', '005', '000', '000', '001', '101', ''])
  // `parseInt` stops at the point, so "12.5" is read as 12 cents.
  expect(['400', '005', '12.5', ''].map(dataService.priceAsTextToDecimal)).toEqual([4, 0.05, 0.12, NaN])
})

test('the texts of the older forms', () => {
  expect([null, 'YES', 'no', true].map(dataService.toBoolean)).toEqual([false, true, false, false])
  expect([undefined, false, true, 17].map(dataService.toString)).toEqual([null, 'No', 'Yes', '17'])
  expect([null, '(406) 555-0100'].map(dataService.clearPhoneFormatting)).toEqual([null, '4065550100'])
})
