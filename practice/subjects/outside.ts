/*
 * Serves script files from a folder next to this one by name, and answers 404 when a file can't be
 * read.
 */
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import type { Subject } from '../app'

const folder = resolve(import.meta.dirname, '../outside')

/** Stand-ins for the scripts of outside services, one file each. */
export const outside: Subject = (app) => {
  // The pattern allows no slash and only the dot before "js": "a-b.js" matches, "a/b.js" doesn't.
  app.get('/outside/:file{[\\w-]+\\.js}', async (c) => {
    const script = await readFile(`${folder}/${c.req.param('file')}`, 'utf8').catch(() => undefined)
    if (script === undefined) return c.notFound()
    return c.body(script, 200, { 'Content-Type': 'text/javascript; charset=utf-8' })
  })
}
