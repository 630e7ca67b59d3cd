import { state } from '@/app/state'
import { sessionService } from '@/services/session/sessionService'

export type GirlId = number | string

/** The girl whom a screen is about: who is signed in, else the one that it was opened for. */
export async function girlOfScreen(): Promise<GirlId | undefined> {
  const named = state.params.girlId as GirlId | undefined
  const { role } = await sessionService.getMeInfo()
  return role?.girl_id || named
}
