/*
 * Takes in files, hands them out and ties them to records, all within the council's map of
 * documents in memory. An upload is answered with an id and a docguid: tying and deleting go by
 * the id, a download by the docguid. A file belongs to no record until the PUT route gives it one,
 * and only from then on can the info route list it.
 */
import { extensionOf } from '@/widgets/files/fileTypes'
import type { StoredDocument, UploadBody } from '@/widgets/files/velFileUploaderService'
import type { Subject } from '../server/subject'
import { acting, found, invalid, mayNot } from '../server/guard'
import { documentEntry } from './documentRecords'
import type { RoleName } from './model'
import { staff } from './staff'

const keepers: RoleName[] = [...staff, 'Sales Rep']

export const routes: Subject = (app, council) => {
  const all = council.documents
  // The first upload gets 7001. The counter never goes back, so a deleted file's id isn't given
  // out again.
  let lastId = 7000

  app.post('/webapi/api/documents', async (c) => {
    const { user } = acting(c)
    const { content, type, name } = await c.req.json<UploadBody>()
    // Keeps what follows the comma of a base64 data address; the s flag lets that part contain
    // line breaks.
    const [, base64] = /^data:[^,]*;base64,(.*)$/s.exec(content) ?? invalid('The file could not be read.')
    const document = {
      id: ++lastId,
      docguid: crypto.randomUUID(),
      name,
      ext: extensionOf(name),
      type,
      owner: user,
      bytes: new Uint8Array(Buffer.from(base64!, 'base64')),
    }
    all.set(document.id, document)
    return c.json<StoredDocument>({ id: document.id, docguid: document.docguid })
  })

  /** Who has the key may have the file: it opens in a browser that isn't signed in. */
  app.get('/webapi/api/documents/download/:docguid', (c) => {
    const { bytes, type, name } = found([...all.values()].find(({ docguid }) => docguid === c.req.param('docguid')))
    return c.body(bytes, 200, {
      'Content-Type': type || 'application/octet-stream',
      // Never shown as a page of this server.
      'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
    })
  })

  app.get('/webapi/api/documents/info', (c) => {
    acting(c)
    // Without a type this is NaN, which equals nothing, so the list comes out empty.
    const type = Number(c.req.query('type'))
    return c.json([...all.values()].filter(({ record }) => record?.type === type).map(documentEntry))
  })

  app.put('/webapi/api/documents', async (c) => {
    acting(c, ...keepers)
    const { document_ids, record_type_id, record_id } = await c.req.json<{
      document_ids: number[]
      record_type_id: number
      record_id: number
    }>()
    // A document holds one record, so tying it again replaces the earlier tie.
    for (const id of document_ids) found(all.get(id)).record = { type: record_type_id, id: record_id }
    return c.body(null, 204)
  })

  app.delete('/webapi/api/documents/:id', (c) => {
    const { user, name } = acting(c)
    const document = found(all.get(Number(c.req.param('id'))))
    // Owners are compared as objects, not by id, so a user must remain the same object between
    // upload and deletion.
    if (document.owner !== user && !keepers.includes(name)) mayNot()
    all.delete(document.id)
    return c.body(null, 204)
  })
}
