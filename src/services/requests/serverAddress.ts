import { CONFIG } from '@/app/config'

/** The server that answers this app: the configured one, else the one that the page comes from. */
export const serverRoot = () => CONFIG.baseURL || window.location.origin

/** The whole address of a path on the server, with or without a leading "/". Whole addresses stay as they are. */
export function atServer(path: string): string {
  if (!path || /^[a-z][a-z\d+.-]*:/i.test(path)) return path
  return `${serverRoot()}/${path.replace(/^\/+/, '')}`
}
