/*
 * Checks which files are admitted and what becomes of one that is removed. Removals run through
 * the mounted component against a practice server: a file is uploaded first, so that the server
 * knows it, then its button is pressed. The tests share `state.params`, which tells a new record
 * from a stored one, so each removal sets it before the component shows.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { press, show } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { messages } from '@/platform/messages'
import { acceptOf, isAdmitted } from './fileTypes'
import VelFileUploader from './VelFileUploader.vue'
import { velFileUploaderService } from './velFileUploaderService'

// The reported type counts only for a name without a dot: 1000012345 passes as image/jpeg, while
// page.html is refused with the same type.
test.each([
  ['Insert.PDF', '', ['pdf'], true],
  ['notes.txt', 'text/plain', ['pdf'], false],
  ['plan.docx', '', ['PDF', '.docx'], true],
  ['anything', '', undefined, true],
  ['a camera\'s 1000012345', 'image/jpeg', ['jpg', 'png'], true],
  ['1000012345', 'text/html', ['jpg', 'png'], false],
  ['page.html', 'image/jpeg', ['jpg', 'png'], false],
])('takes %s (%s) where %s is asked for: %s', (name, type, types, admitted) => {
  expect(isAdmitted(new File([], name, { type }), types)).toBe(admitted)
})

test('offers the admitted types with one dot each', () => {
  expect([acceptOf(['pdf', '.docx']), acceptOf('png'), acceptOf([])]).toEqual(['.pdf,.docx', '.png', undefined])
})

const server = usePractice()

test.each([
  ['a new record, where nobody else would', {}, undefined, 1, undefined],
  ['a stored record, whose save does it', { id: '7' }, undefined, 0, undefined],
  ['a screen that deletes when it saves', {}, [], 0, [7001]],
])('removing a file deletes it for %s', async (_, params, trashDocumentId, deletions, trash) => {
  await server.signInAs('troop')
  const document = await velFileUploaderService.postFileUpload({ content: 'data:;base64,QQ==', type: '', name: 'Plan' })
  // Signing in and uploading are requests too. Without them, the count below holds only what the
  // removal sends.
  server.requests.length = 0
  Object.assign(state, { params })
  const fileList = reactive([{ ...document, name: 'Plan', ext: 'plan' }])
  const documentId = reactive<number[]>([])
  show(VelFileUploader, { props: { fileList, documentId, trashDocumentId, serviceHandler: true } })
  // The uploader has filled the empty list of ids from the files it was given.
  expect(documentId).toEqual([7001])
  await press('Remove Plan')
  await eventually(() => expect([fileList, documentId]).toEqual([[], []]))
  expect([server.requests.length, trashDocumentId]).toEqual([deletions, trash])
})

test('a file that the server keeps stays in the list', async () => {
  await server.signInAs('council')
  const document = await velFileUploaderService.postFileUpload({ content: 'data:;base64,QQ==', type: '', name: 'Plan' })
  await server.signInAs('troop')
  Object.assign(state, { params: {} })
  const fileList = reactive([{ ...document, name: 'Plan', ext: 'plan' }])
  show(VelFileUploader, { props: { fileList, serviceHandler: true } })
  await press('Remove Plan')
  // The refusal is awaited first, because the list has one entry before the answer as well.
  await eventually(() => expect(messages.text).toContain('You don\'t have permission'))
  expect(fileList).toHaveLength(1)
})
