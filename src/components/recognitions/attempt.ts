import { act } from '@/services/requests/act'

export interface Outcomes { SUCCESS?: string, ERROR: string }

/** A user's action with texts of its own. The server's reason for a refusal goes before the text for a failure. */
export const attempt = <T>(work: () => Promise<T>, { SUCCESS, ERROR }: Outcomes) =>
  act(work, { done: SUCCESS, failed: ERROR })
