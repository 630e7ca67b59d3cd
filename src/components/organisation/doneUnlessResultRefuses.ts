import { statusOf } from '@/services/requests/formResult'

/** For an action that may answer anything, also nothing, when it is done: only a form result can refuse it. */
export const doneUnlessResultRefuses = (answer: unknown) => (statusOf(answer) == null ? true : answer)
