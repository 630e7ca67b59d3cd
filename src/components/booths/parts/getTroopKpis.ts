/*
 * Reads a troop's booth figures by its id; the answer may be null.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { TroopBoothKpis } from '../boothTypes'

export const getTroopKpis = (troop_id: number) =>
  baseRequester.invoke<TroopBoothKpis | null>({ method: 'GET', url: '/webapi/api/troops/kpis/booths', params: { troop_id } })
