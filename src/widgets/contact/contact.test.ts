/*
 * Checks how contact blocks behave inside a mounted `VelForm`, and when they ask the practice
 * server for the person behind an e-mail address. `showForm` mounts the blocks and `enter` goes
 * through a field as a user does; the tests then look at the model, the form's verdict and the
 * look-ups that the server got. One test needs no form and calls `lookUpFor` directly.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, reactive, type Component } from 'vue'
import { allAnswered, usePractice } from '@practice/testing/usePractice'
import { FormRecord } from '@/forms/form'
import VelForm from '@/forms/VelForm.vue'
import BvContact from './BvContact.vue'
import type { ContactRecord } from './contactFields'
import { lookUpFor } from './lookupContact'
import VelTroopContact from './VelTroopContact.vue'

/**
 * Requests must not carry over between tests: the read-only test expects no look-ups, though
 * earlier ones send some.
 */
const server = usePractice()

type Block = [Component, { model: ContactRecord, prefix?: string, readonly?: boolean }]

/**
 * `block` is the position among elements of the same name, since two blocks can show equal names
 * on one screen.
 */
function showForm(...blocks: Block[]) {
  const form = reactive(new FormRecord()) as FormRecord
  const screen = mount(() => h(VelForm, { form }, () => blocks.map(([block, props]) => h(block, props))))
  const field = (name: string, block = 0) => screen.findAll(`[name="${name}"]`)[block]!
  async function enter(name: string, text?: string, block = 0) {
    await field(name, block).trigger('focus')
    // Only undefined passes through without typing. An empty text is typed, which clears the
    // field.
    if (text !== undefined) await field(name, block).setValue(text)
    await field(name, block).trigger('blur')
    await allAnswered()
  }
  return { form, screen, enter, field }
}

const lookUps = () => server.sentTo('/troops/contact').map(({ query }) => query.email)

test('looks a person up when the address is another one, and only then', async () => {
  await server.signInAs('council')
  const [first, second] = [...server.practice.council.troops.values()].map(troop => troop.leader)
  const model = reactive<ContactRecord>({
    email: first!.email,
    first_name: 'Typed',
    address: { street: '14 Quay Street' },
    phone: { work: '4065550100' },
  })
  const { enter } = showForm([VelTroopContact, { model }])
  // Of these five visits only one sends a request: an untouched address, an incomplete one and the
  // address that the contact came with don't. Nobody is found for the fourth, so the typed name
  // stays.
  for (const address of [undefined, 'nobody@', first!.email, 'nobody@example.org', undefined]) await enter('Email', address)
  expect([lookUps(), model.first_name]).toEqual([['nobody@example.org'], 'Typed'])

  await enter('Email', second!.email)
  await enter('Email')
  expect(lookUps()).toEqual(['nobody@example.org', second!.email])
  // Within a part that the answer has, a missing value is written as '', which replaces the typed
  // phone number. A part that the answer lacks is skipped, so the street stays.
  expect(model).toMatchObject({
    first_name: second!.firstName,
    last_name: second!.lastName,
    phone: { work: '' },
    address: { street: '14 Quay Street' },
  })

  // The contact that stood there at first is back with its address.
  await enter('Email', first!.email)
  expect(model).toMatchObject({ first_name: 'Typed', phone: { work: '4065550100' } })
  // Going back to the first address restores what was kept, without a third request.
  expect(lookUps()).toHaveLength(2)
})

test('a form\'s two contacts are looked up side by side', async () => {
  await server.signInAs('council')
  const leaders = [...server.practice.council.troops.values()].slice(0, 2).map(troop => troop.leader!)
  const contacts = leaders.map((): ContactRecord => ({}))
  // Both look-ups start before either is answered. Each contact has its own `LookUp`, so the
  // second can't outdate the first.
  await Promise.all(contacts.map((contact, i) => lookUpFor(contact).lookUp(leaders[i]!.email)))
  expect(contacts.map(({ first_name }) => first_name)).toEqual(leaders.map(({ firstName }) => firstName))
})

test('a read-only contact is never looked up, and its numbers read as numbers', async () => {
  await server.signInAs('council')
  const model = reactive<ContactRecord>({ email: 'a@example.org', phone: { work: '1065550100' }, address: { zip: '59101-1234' } })
  const { enter, field, form } = showForm([VelTroopContact, { model, readonly: true }], [BvContact, { model, readonly: true }])
  await enter('Email')
  model.email = 'b@example.org'
  await enter('Email')
  expect([lookUps(), form.valid]).toEqual([[], true])
  // Ten digits that begin with 1 are shown whole; the 1 isn't taken off as a country code.
  expect([0, 1].map(block => (field('work', block).element as HTMLInputElement).value)).toEqual(['(106) 555-0100', '(106) 555-0100'])
})

test('of two contacts in one form, neither hides what is wrong in the other', async () => {
  const blocks = ['primaryContact', 'alternateContact'].map((prefix): Block => [VelTroopContact, { model: reactive({}), prefix }])
  const { enter, form, screen } = showForm(...blocks)
  // The wrong zip comes first, so that the right one after it would clear the error if both blocks
  // shared a field.
  await enter('primaryContact.zip', '123')
  await enter('alternateContact.zip', '59101')
  expect([form.valid, screen.findAll('[role=alert]').map(line => line.text())]).toEqual([false, ['Invalid zip']])
  // The form knows the field by one flat key, prefix and name joined without the dot that the
  // zip's element name has.
  expect(form.fields).toHaveProperty('alternateContactEmail')
})

// Name, accepted texts, refused texts. Empty is accepted because the model doesn't set `required`.
test.each([
  ['firstName', ['Zoë-Ann O\'Leary Jr.', ''], ['Anna 2', 'Анна', 'Anna,']],
  ['work', ['4065550100', '(406) 555-0100', '', '14065550100'], ['0065550100', '406555010']],
  ['email', ['zoe@example.org', ''], ['zoe@']],
])('%s of a contact', async (name, right, wrong) => {
  const { enter, form } = showForm([BvContact, { model: reactive<ContactRecord>({}) }])
  const verdicts: [string, boolean][] = []
  for (const text of [...right, ...wrong]) {
    await enter(name, text)
    verdicts.push([text, form.valid])
  }
  expect(verdicts).toEqual([...right.map(text => [text, true]), ...wrong.map(text => [text, false])])
})

test('a zip takes five digits only, and a wrong address is known as `email`', async () => {
  const model = reactive<ContactRecord>({})
  const { enter, form } = showForm([BvContact, { model }])
  await enter('zip', 'MT 59101-1234')
  await enter('email', 'zoe@')
  expect([model.address?.zip, form.fields.email?.errors]).toEqual(['59101', ['email']])
})
