import dayjs from 'dayjs'
import { state } from '@/app/state'
import { confirm } from '@/platform/dialogs'
import { act } from './act'
import { mayBeSaved } from './http'
import { inTime } from './inTime'

/** Said when a save got no answer that `FirstSave` looks after. */
export const saveAgain = 'No answer has come, so this may have been saved. Please save again: it won\'t be there twice.'

const notKnownYet = 'We could not find out whether this is saved already. Please try again.'

/** A stored record that says what was sent. */
export interface Match<Stored> {
  stored: Stored
  /** What a question calls it. Without a name there can be no other such record, so nobody is asked. */
  name?: string
  /** When it was made: a time stamp or a day. */
  made?: string | null
}

/** Nobody's clock is two days off. */
export const mayBeNew = (made?: string | null) => !made || !dayjs(made).isBefore(dayjs().subtract(2, 'day'))

/**
 * The save that makes a new record. When its answer gets lost, the next save first finds out what became of it, and then
 * changes the record that is there: sent once more, it would be a second one.
 */
export class FirstSave<Sent = unknown, Stored = unknown> {
  private lost?: { sent: Sent, at: string }

  /** A record was sent, and may be stored. */
  get isOpen() { return !!this.lost }

  async send<Answer>(sent: Sent, request: () => Promise<Answer>) {
    this.lost = { sent, at: dayjs().format('YYYY-MM-DDTHH:mm:ss') }
    try {
      const answer = await request()
      this.lost = undefined
      return answer
    } catch (failure) {
      if (!mayBeSaved(failure)) this.lost = undefined
      throw failure
    }
  }

  /**
   * To be asked before each save: true when one may go out. `find` looks for what an earlier one has stored, which `take`
   * makes the screen's own.
   */
  async settle(find: (sent: Sent) => Promise<Match<Stored>[]>, take: (stored: Stored, sent: Sent) => void) {
    if (!this.lost) return true
    const { sent, at } = this.lost
    const { entry } = state
    const looked = await act(() => inTime(find(sent)), { text: 'Checking whether this is saved already...', failed: notKnownYet })
    if (!looked || looked.isLeft) return false
    const match = await choose(looked.answer, at)
    if (state.entry !== entry) return false
    this.lost = undefined
    if (match) take(match.stored, sent)
    return true
  }
}

/** Only what was made since the save went out is it for sure. Clocks differ, so the user knows best about any other. */
async function choose<Stored>(matches: Match<Stored>[], sentAt: string) {
  const isSure = ({ name, made }: Match<Stored>) => !name || (!!made && !dayjs(made).isBefore(sentAt) && !dayjs(made).isAfter(dayjs()))
  const sure = matches.filter(isSure)
  if (sure.length === 1) return sure[0]
  for (const match of matches) {
    const question = { title: 'Is this what you have just saved?', text: `${match.name} holds the same.`, mustAnswer: true }
    if (await confirm({ ...question, yes: 'Yes, This One', no: 'No, Save Another' })) return match
  }
}
