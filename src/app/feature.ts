import type { Component } from 'vue'

export interface ScreenRoute {
  /** The name by which screens go here. */
  name: string
  /** The address after "#", with its parameters: "/receipt/:type" or "/ResetPassword?id&code". */
  url: string
  /** Parameters that travel beside the address and are gone after a reload. */
  beside?: string[]
  screen: () => Promise<{ default: Component }>
  title?: string
  /** The name of a screen whose view this is, with an address of its own. Between its views that screen stays as it is. */
  viewOf?: string
  /** Open to everybody: no header, no footer, no idle time-out. Set for all routes of a `.public.ts` file. */
  signedOut?: boolean
  /** Shows every product of the council, also those not in the current sale. */
  allProducts?: boolean
}

export interface Feature {
  name: string
  routes: ScreenRoute[]
}
