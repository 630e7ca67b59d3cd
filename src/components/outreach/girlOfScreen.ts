import { state } from '@/app/state'
import { sessionService } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'

/** The girl whom a screen is about: who is signed in, else the one that it was opened for. */
export async function girlOfScreen(): Promise<Id | undefined> {
  const named = state.params.girlId as Id | undefined
  const { role } = await sessionService.getMeInfo()
  return role?.girl_id || named
}
