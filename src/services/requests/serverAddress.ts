import { serverRoot } from '@/app/config'

/** The whole address of a path on the server, with or without a leading "/". Whole addresses stay as they are. */
export function atServer(path: string): string {
  if (!path || /^[a-z][a-z\d+.-]*:/i.test(path)) return path
  return `${serverRoot()}/${path.replace(/^\/+/, '')}`
}
