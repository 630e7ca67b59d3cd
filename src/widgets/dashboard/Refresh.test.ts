/*
 * Checks when `Refresh` offers its control, with a service whose `getLastRefresh` gives a fixed
 * answer.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { DashboardRefresh } from './dashboardEntries'
import { dashboardService } from './dashboardService'
import { Refresh } from './Refresh'

afterEach(() => { vi.useRealTimers() })

async function loaded(answer: DashboardRefresh, serverDecides = false) {
  const answering = () => Promise.resolve(answer)
  const refresh = new Refresh({ reload() {}, serverDecides }, { ...dashboardService, getLastRefresh: answering })
  await refresh.load()
  return refresh
}

test('the control rests for as long as the server says', async () => {
  // Must come before `load()`, which starts the timer that ends the rest.
  vi.useFakeTimers()
  const refresh = await loaded({ last_refresh_date: '2019-01-15T15:05:00', next_refresh_time: 300 })
  expect(refresh.date).toBe('3:05PM 1/15/2019')
  // 300 seconds are 300,000 milliseconds; one before that the control still rests.
  vi.advanceTimersByTime(299_999)
  expect(refresh.available).toBe(false)
  vi.advanceTimersByTime(1)
  expect(refresh.available).toBe(true)
})

test('only some screens let the server withhold it', async () => {
  // Without `serverDecides` the server's false is ignored, and a missing date reads N/A.
  expect(await loaded({ show_refresh_button: false })).toMatchObject({ date: 'N/A', available: true })
  expect(await loaded({ show_refresh_button: false }, true)).toMatchObject({ available: false })
})
