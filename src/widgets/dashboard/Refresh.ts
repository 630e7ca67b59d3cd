import { markRaw, shallowReactive } from 'vue'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import type { DashboardRefresh } from './dashboardEntries'
import { dashboardService } from './dashboardService'
import { formatDate } from './figures'

interface RefreshOptions {
  /** Fetches the screen's figures again. */
  reload(): unknown
  done?: string
  /** The control is offered only where the server's `show_refresh_button` says so. */
  serverDecides?: boolean
  /** The control isn't withdrawn while the server counts. */
  staysOffered?: boolean
}

/** When the server has counted the figures last, and the way to have them counted anew. `VelRefreshLine` shows it. */
export class Refresh {
  private readonly status = shallowReactive({ date: '', isAllowed: false, isRunning: false, isResting: false })
  private timer?: ReturnType<typeof setTimeout>

  constructor(private readonly options: RefreshOptions, private readonly service = dashboardService) {
    markRaw(this)
  }

  /** Empty until it is known. */
  get date() { return this.status.date }

  get available() {
    const { isAllowed, isRunning, isResting } = this.status
    return isAllowed && !isRunning && !isResting
  }

  async load() {
    const answer = await this.service.getLastRefresh().catch(() => null)
    if (answer) this.take(answer)
  }

  async run() {
    this.status.isRunning = !this.options.staysOffered
    const counted = await waitFor(this.service.postRefreshAllData, { isJob: true })
    this.status.isRunning = false
    if (!counted?.answer) return
    this.take(counted.answer)
    toast(this.options.done ?? 'Dashboard data has been refreshed.', 'success')
    this.options.reload()
  }

  /** With the end of the screen. */
  stop() {
    clearTimeout(this.timer)
  }

  private take({ last_refresh_date, next_refresh_time, show_refresh_button }: DashboardRefresh) {
    const seconds = next_refresh_time ?? 0
    this.status.date = formatDate(last_refresh_date, 'REFRESH')
    this.status.isAllowed = !this.options.serverDecides || show_refresh_button === true
    this.status.isResting = seconds > 0
    clearTimeout(this.timer)
    if (seconds > 0) this.timer = setTimeout(() => { this.status.isResting = false }, seconds * 1000)
  }
}
