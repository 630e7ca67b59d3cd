import { statusOf } from '@/services/requests/formResult'

/** For a deletion that may answer anything, also nothing, when it is done: only a form result can refuse it. */
export const doneUnlessResultRefuses = (answer: unknown) => (statusOf(answer) == null ? true : answer)
