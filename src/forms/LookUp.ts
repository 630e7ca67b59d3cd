import { nextTick } from 'vue'
import { waitFor } from '@/services/requests/act'
import { soon } from '@/services/requests/soon'
import { debounce } from '@/factories/debounce'
import { afterPress } from './afterPress'
import { FilledIn } from './FilledIn'
import { PerChoice } from './PerChoice'

/** Milliseconds without a key or a press, after which she has read what stands there. */
const pause = 2000

/** The box whose text the next key replaces, as after Tab into it. */
function selectedBox() {
  const box = document.activeElement
  return box instanceof HTMLInputElement && box.value && box.selectionStart === 0 && box.selectionEnd === box.value.length ? box : undefined
}

/**
 * Whoever was about to type into empty boxes does so: what `fillIn` has put there meanwhile gives way, once in each, until
 * she pauses.
 */
async function letTypeOver(fillIn: () => void) {
  const empty = [...document.querySelectorAll('input')].filter(box => !box.value)
  const selected = selectedBox()
  fillIn()
  await nextTick()
  selected?.select()
  // Now, as her own first letter may stand there by the end of the press.
  const filled = empty.filter(({ value }) => value)
  afterPress(() => {
    const reading = new AbortController()
    const { signal } = reading
    const goOn = debounce(() => reading.abort(), pause)
    for (const sign of ['keydown', 'mousedown']) document.addEventListener(sign, goOn, { capture: true, signal })
    goOn()
    for (const box of filled) {
      if (box === document.activeElement) box.select()
      // The browser may put the caret into it after telling of the tap.
      const select = () => setTimeout(() => box.select())
      box.addEventListener('click', select, { once: true, signal })
      for (const end of ['input', 'blur']) box.addEventListener(end, () => box.removeEventListener('click', select), { once: true, signal })
    }
  })
}

/**
 * Fills in what is known under an entry, as a person under her e-mail address. When the entry is corrected, that goes again but for
 * what the user has changed, and it is back as it stood when she returns to the entry.
 */
export class LookUp<Found> extends FilledIn {
  private earlier: PerChoice<(() => void) | undefined>
  private search?: Promise<unknown>
  private isAnswered = true

  /** `entry` is what stands there at the start. */
  constructor(public entry: string, private readonly _ask: (entry: string) => Promise<Found>, private readonly text: string) {
    super()
    this.earlier = new PerChoice(entry)
  }

  /** What is filled in is hers once it is saved, whatever is entered next. */
  keep() {
    this.fields = []
    this.earlier = new PerChoice(this.entry)
  }

  /** An answer for this entry that is still to come fills in nothing. */
  giveUp(entry: string) {
    if (this.entry === entry) this.isAnswered = true
  }

  /** To call with what stands there now. Ends when what is known is filled in; after five seconds, that is still to come. */
  async turnTo(entry: string, take: (found: Found) => void) {
    if (entry !== this.entry) {
      const putBack = this.takeBack()
      const again = this.earlier.turnTo(entry, this.isAnswered ? putBack : undefined)
      this.entry = entry
      this.isAnswered = !!again || !entry
      if (again) void letTypeOver(again)
      this.search = this.isAnswered ? undefined : soon(this.find(entry, take))
    }
    await this.search
  }

  private async find(entry: string, take: (found: Found) => void) {
    // Should it fail, all is typed in.
    const search = this._ask(entry).catch(() => undefined)
    // Whatever she asks for meanwhile, this answer is taken.
    void waitFor(() => search, { text: this.text })
    const found = await search
    if (!found || this.entry !== entry || this.isAnswered) return
    this.isAnswered = true
    void letTypeOver(() => take(found))
  }
}
