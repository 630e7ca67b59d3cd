import { toast } from '@/platform/messages'
import { baseRequester } from '@/services/requests/baseRequester'
import type { Choice } from '@/services/requests/dataService'
import { firstMessage } from '@/services/requests/firstMessage'
import type { PortedFormResult } from '@/services/requests/formResult'
import { FailedAnswer, type HttpRequest } from '@/services/requests/http'
import { path } from '@/services/requests/path'
import type { ProceedPlan } from './proceedPlan'

/** The server refuses some changes in the body of an answer that has succeeded. */
export const isRefusal = (answer: unknown) => (answer as PortedFormResult | null)?.StatusCode === -1

export const read = <T>(url: string, params?: HttpRequest['params']) => baseRequester.invoke<T>({ method: 'GET', url, params })

/** A refusal in the body counts as any other: its words show, and the request fails. */
export async function change<T>(method: 'POST' | 'PUT' | 'DELETE', url: string, data?: unknown) {
  const answer = await baseRequester.invoke<T>({ method, url, data })
  if (!isRefusal(answer)) return answer
  toast(firstMessage(answer))
  throw new FailedAnswer({ method, url }, 200, answer)
}

// What several of the current screens ask for.
export const getProceedPlan = (id: unknown) => read<ProceedPlan>(path`/webapi/api/proceedplan/${id}`)
export const getTroopLevels = () => read<Choice[]>('/webapi/api/troops/troop_levels')
export const setRecognitionPlanDefault = (id: number) => change('PUT', path`/webapi/api/recognitionplan/setdefault/${id}`)
