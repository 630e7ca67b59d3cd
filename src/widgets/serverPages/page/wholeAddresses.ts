import { atServer } from '@/services/requests/serverAddress'

/** Paths in the server's markup mean the server, wherever the app's page comes from. */
export function withWholeAddresses(nodes: DocumentFragment) {
  for (const name of ['href', 'src', 'action']) {
    for (const element of nodes.querySelectorAll(`[${name}]`)) {
      const address = element.getAttribute(name)!
      if (!address.startsWith('#')) element.setAttribute(name, atServer(address))
    }
  }
  return nodes
}
