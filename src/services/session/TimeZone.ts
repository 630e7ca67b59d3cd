import { markRaw, ref } from 'vue'
import { sessionService } from './sessionService'

/** The council's time zone in words, for a title bar. It is asked for at once; a screen does without it if that fails. */
export class TimeZone {
  private readonly answer = ref<string>()

  constructor() {
    markRaw(this)
    sessionService.getLoginUserTimezone().catch(() => '').then((text) => { this.answer.value = text ?? '' })
  }

  get text() { return this.answer.value ?? '' }

  /** A subtitle of two lines, or of the one that is there. Until the answer, the zone's line is kept free. */
  above(line?: string) {
    return [this.answer.value ?? ' ', line].filter(Boolean).join('\n')
  }
}
