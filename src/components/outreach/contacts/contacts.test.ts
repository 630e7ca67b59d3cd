/*
 * Plays the contacts screen against a practice server, pressing and filling as a user would, then
 * compares the texts shown and the changes the server received. Steps within a test build on each
 * other, so their order matters. The last test drives the import without a screen, because it has
 * to decide itself when the upload is answered.
 */
import { expect, test, vi } from 'vitest'
import { messages } from '@/platform/messages'
import { contactsService, type ContactImportLine } from '@/widgets/customer/contactsService'
import { chooseInRow, fill, openScreen, press, searchFor, sees, seesNoMore } from '../../../../practice/testing/screen'
import { eventually, usePractice } from '../../../../practice/testing/usePractice'
import { ContactImport } from './ContactImport'

const server = usePractice()
const aaron = { first_name: 'Aaron', last_name: 'Hayes', email: 'aaron@mail.example' }

async function openContacts() {
  await server.signInAs('girl')
  await openScreen('/contacts')
  await sees('customer@mail.example')
}

async function upload(name: string, text: string) {
  // `expect.fail` throws while the input is not there yet, which makes `eventually` try again.
  const chooser = await eventually(() => document.querySelector('input[type=file]') ?? expect.fail())
  // A file input's own `files` accepts nothing but a FileList, so an array is laid over it. It is
  // configurable because one test uploads several times, and a fixed property could not be defined
  // again.
  Object.defineProperty(chooser, 'files', { value: [new File([text], name)], configurable: true })
  chooser.dispatchEvent(new Event('change'))
  await press('Upload')
}

test('a contact is added without an address, changed with one, and deleted after a question', async () => {
  await openContacts()
  await press('Add Contact')
  await press('Save')
  await sees('First name is required')
  await fill('First Name', aaron.first_name)
  await fill('Last Name', aaron.last_name)
  await fill('Email', aaron.email)
  await fill('Phone Number', '4065550123')
  await press('Save')
  await chooseInRow(aaron.email, 'Edit Contact')
  await sees('Edit Info')
  await fill('Phone Number', '')
  await press('Save')
  await seesNoMore('Edit Info')
  await chooseInRow(aaron.email, 'Delete')
  await press('Delete Forever')
  await seesNoMore(aaron.email)
  // `toEqual` treats a key holding undefined as missing, so the PUT shows that the emptied phone
  // number carries no value.
  expect(server.changes().map(({ method, body }) => [method, body])).toEqual([
    ['POST', { ...aaron, girl_id: 10001, language: 'EN', phone_number: '4065550123' }],
    ['PUT', { ...aaron, language: 'EN', address: {} }],
    ['DELETE', undefined],
  ])
})

test('a search looks through names and addresses, not the language', async () => {
  await openContacts()
  for (const [words, found] of [['CLIENTE', 'cliente@mail.example'], ['Spanish', 'Clear filters']] as const) {
    await searchFor(words)
    await sees(new RegExp(found, 'i'))
    await seesNoMore('customer@mail.example')
  }
  await press('Clear')
  await sees('customer@mail.example')
})

test('a file is imported but for its refused lines, and each failure has its own reason', async () => {
  await openContacts()
  await press('Import')
  // The ending in capitals is refused before anything is sent, as the empty list of changes shows.
  await upload('friends.CSV', 'a')
  await sees('File type .csv is required.')
  expect(server.changes()).toEqual([])
  await upload('friends.csv', '\n')
  await sees('Contact File Upload This file holds no contacts.')
  server.practice.failNext('/webapi/api/contacts/upload')
  await press('Upload')
  await sees('There was an error with your Excel file.')
  // A 504 leaves open whether the server saved the file, so the message must differ from that of a
  // plain failure.
  server.practice.failNext('/webapi/api/contacts/upload', 504)
  await press('Upload')
  await sees('Contact File Upload No answer has come, so this may have been saved.')
  // The first line is good, the second has two faults, the third repeats a listed customer, and
  // the fourth has a single column.
  await upload('friends.csv', 'Aaron,Núñez,aaron@mail.example\nB3,Lee,nowhere\nCy,Lee,customer@mail.example\nDi')
  await sees('Your file has been successfully saved.')
  await sees('Line: 2 Invalid first name - B3 Line: 2 Invalid email - nowhere Line: 3 Duplicate record - customer@')
  await sees('Line: 4 Invalid amount of columns found.')
  await sees('Aaron Núñez aaron@mail.example')
})

test('a late answer reloads the list and leaves a dialog that was opened anew as it is', async () => {
  await server.signInAs('girl')
  let answer: ((lines: ContactImportLine[]) => void) | undefined
  const reload = vi.fn()
  const fileImport = new ContactImport(reload, {
    ...contactsService, uploadContactFile: () => new Promise((resolve) => { answer = resolve }),
  })
  fileImport.open()
  fileImport.choose(new File(['a'], 'friends.csv'))
  const uploaded = fileImport.upload()
  // `answer` is set when the upload calls the service, so the test must wait for it before going
  // on.
  await eventually(() => expect(answer).toBeDefined())
  // Opening again while the upload is under way begins a new attempt, which the late answer must
  // leave at its first step.
  fileImport.open()
  answer!([])
  await uploaded
  expect(fileImport.attempt?.step).toBe('initial')
  expect(reload).toHaveBeenCalledOnce()
  expect(messages.text).toBe('Your file has been successfully saved.')
})
