import { dealWith } from '@/platform/pressed'

/** What the user enters and what the app asks, counted in their order. */
let newest = 0
/** When the question was asked whose answer the app is taking now. */
let taking: number | undefined

/** As it is before any test replaces it: an answer has been taken when the next event comes. */
const later = setTimeout

/** The user enters something now. */
export function markEntry() {
  taking = undefined
  return ++newest
}

/** A question is asked now. What an answer makes the app ask belongs to the first question. */
export const markQuestion = () => taking ?? ++newest

/** All that runs until the next event is the answer to the question of that moment. */
export function takeAnswer(askedAt: number) {
  taking = askedAt
  dealWith()
  later(() => { taking = undefined })
}

/** What is asked in here counts as asked at that moment: its answer leaves alone what was entered since. */
export function askAt<T>(moment: number, ask: () => T) {
  taking = moment
  try {
    return ask()
  } finally {
    taking = undefined
  }
}

/** What is asked in here is older than any entry. */
export const askBehindEntries = <T>(ask: () => T) => askAt(0, ask)

/** Whether what happens now comes from the server. */
export const isAnswer = () => taking !== undefined

/** Whether what happens now answers a question that was asked before that entry: it knows nothing of it. */
export const isOlderThan = (entry: number) => taking !== undefined && taking < entry
