import type { RouteLocation } from 'vue-router'
import type { ScreenRoute } from './feature'

export type Params = Record<string, unknown>

export interface KnownRoute extends ScreenRoute {
  /** As the router reads it. */
  path: string
  inPath: string[]
  inQuery: string[]
}

/** The screens by name, and how their parameters stand in an address. */
export const routes = new Map<string, KnownRoute>()

export function addRoute(route: ScreenRoute): KnownRoute {
  if (routes.has(route.name)) throw new Error(`Two screens are named "${route.name}"`)
  const [url = '', query] = route.url.split('?')
  const known = {
    ...route,
    // Any parameter may be missing: "/orders/damaged/" is a new order.
    path: url.replace(/:\w+/g, '$&?'),
    inPath: [...url.matchAll(/:(\w+)/g)].map(match => match[1]!),
    inQuery: query?.split('&') ?? [],
  }
  routes.set(route.name, known)
  return known
}

export function routeOf(name: string) {
  const route = routes.get(name)
  if (!route) throw new Error(`No screen is named "${name}"`)
  return route
}

export function addressOf(name: string, params: Params) {
  const { inPath, inQuery } = routeOf(name)
  return { name, params: asTexts(pick(params, inPath)), query: asTexts(pick(params, inQuery)) }
}

/** The parameters that an address holds. A key that stands twice counts with its first value. */
export const paramsOf = ({ inQuery }: KnownRoute, { query, params }: RouteLocation): Params => ({
  ...Object.fromEntries(Object.entries(pick(query, inQuery)).map(([name, value]) => [name, Array.isArray(value) ? value[0] : value])),
  ...params,
})

export const pick = (params: Params, names: string[]): Params =>
  Object.fromEntries(names.filter(name => params[name] != null).map(name => [name, params[name]]))

const asTexts = (params: Params) =>
  Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value)]))
