/*
 * Checks the item editor at two levels: ItemDraft alone, by the body it would send, and the whole
 * screen against a practice server. The draft tests start from a stored item, change it and
 * compare the complete body, so a lost field shows as well as a wrong one. The screen tests fill
 * and press by visible text, then look at the changes that reached the server.
 */
import { expect, test } from 'vitest'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { ItemDraft, type NewItem } from './ItemDraft'

const server = usePractice()

/**
 * The ids belong to the stored sizes and are left out of the expected body while the sizes are in
 * use. Only XL has a price here, which has to go back although it was not touched.
 */
const sizes = [{ id: 51, type_id: 1, sku_code: 'YS' }, { id: 57, type_id: 7, sku_code: 'XL', price: 9 }]
const shirt: NewItem = {
  item_name: 'Shirt',
  item_code: 'SHIRT',
  is_cumulative: false,
  type_id: 1,
  image_url: 'https://server.example/shirt.png',
  reward: { size_type_id: 1, sizes },
  patch: null,
}

// The third entry of a case is what differs from an untouched shirt. For the picture, null stands
// for unchanged, an empty text for deleted and a data URL for a new one.
test.each<[string, (draft: ItemDraft) => unknown, Partial<NewItem>]>([
  ['nothing', () => {}, {}],
  ['the picture deleted', draft => draft.item.image = '', { image: '' }],
  ['a new picture', draft => draft.item.image = 'data:image/png;base64,AA', { image: 'data:image/png;base64,AA' }],
  ['sizes switched off', draft => draft.hasSizes = false, { reward: { sizes } }],
  ['another kind', draft => draft.switchKind('2'), { type_id: 2, reward: {}, patch: { type_id: 1 } }],
])('a stored shirt is sent back with %s changed', (_case, change, differences) => {
  const draft = new ItemDraft(shirt)
  change(draft)
  // Keys that are undefined don't count in toEqual, so the small size may carry an undefined
  // price.
  expect(draft.body).toEqual({
    ...shirt,
    image: null,
    reward: { size_type_id: 1, sizes: [{ type_id: 1, sku_code: 'YS' }, { type_id: 7, sku_code: 'XL', price: 9 }] },
    patch: {},
    achievement_bar: {},
    ...differences,
  })
})

const patch = { ...shirt, type_id: 2, reward: null, patch: { type_id: 3, value: 12, cookie_share_type_id: 2 } }
const chooseClothing = (draft: ItemDraft, kind: string) => {
  draft.clothingKind = kind
  draft.onRewardClothingItemChanged()
}
const choosePatch = (draft: ItemDraft, kind: string) => {
  draft.patchKind = kind
  draft.onPatchTypeChanged()
}

// Each case makes a wrong choice and takes it back. The body in between must hold only what
// belongs to the wrong choice, yet the draft has to remember the rest: the booth patch is sent
// without value 12, which returns with kind 3.
test.each<[string, NewItem, (draft: ItemDraft) => void, (draft: ItemDraft) => void, Partial<NewItem>]>([
  ['socks', shirt, draft => chooseClothing(draft, '2'), draft => chooseClothing(draft, '1'), { reward: { size_type_id: 2, sizes: [] } }],
  ['a booth patch', patch, draft => choosePatch(draft, '2'), draft => choosePatch(draft, '3'), { patch: { type_id: 2 } }],
  ['a bar', patch, draft => draft.switchKind('3'), draft => draft.switchKind('2'), { type_id: 3, patch: {} }],
  ['another kind than a reward', shirt, draft => draft.switchKind('3'), draft => draft.switchKind('1'), { type_id: 3, reward: {} }],
])('who has chosen %s by mistake finds again what she had entered', (_case, item, slip, correct, meanwhile) => {
  const draft = new ItemDraft(item)
  const before = draft.body
  slip(draft)
  expect(draft.body).toEqual({ ...before, ...meanwhile })
  correct(draft)
  expect(draft.body).toEqual(before)
})

// The preference has to be set before the screen is opened, since it decides which metrics can be
// chosen.
test('a council makes a patch for the Cookie Share sales that it has, and a double press makes one', async () => {
  server.practice.council.preferences.cookie_share.has_virtual = false
  await server.signInAs('council')
  await openScreen('/recognition-item')
  await press('Patch')
  await sees('Gluten Free')
  await fill('Patch Type', 'Cookie Share')
  await sees('Select Item Tracked Packages')
  await press('Save')
  await sees('Please complete all required fields.')
  await sees('Sales Criteria is required')

  await fill('Item Name', 'Giver')
  await fill('Item Code', 'GI-VE')
  await fill('Cookie Share Metric', 'Tracked')
  await fill('Packages', '12')
  // Both presses start before either is awaited, so the second comes while the first save is under
  // way. The list of changes below must still hold a single body.
  await Promise.all([press('Save'), press('Save')])
  await eventually(() => expect(location.hash).toBe('#/recognition-item/601'))
  // The code loses its hyphen, GI-VE becoming GIVE, and the packages typed as text go out as the
  // number 12.
  expect(server.changes().map(({ body }) => body)).toEqual([{
    item_name: 'Giver',
    item_code: 'GIVE',
    price: '',
    notes: '',
    image: '',
    is_cumulative: false,
    type_id: 2,
    reward: {},
    patch: { type_id: 3, value: 12, cookie_share_type_id: 3 },
    achievement_bar: {},
  }])
})

// The failure is used up by the first read, so trying again brings the real choices.
test('item types that can\'t be read are not just missing', async () => {
  await server.signInAs('council')
  server.practice.failNext('/webapi/api/recognition-items/types')
  await openScreen('/recognition-item')
  await sees('Some of the choices could not be loaded.')
  await press('Try Again')
  await sees('Patch')
})

test.each([['council', true], ['admin', false]])('one of the maker\'s patches is, for %s, read-only: %s', async (user, isReadOnly) => {
  await server.signInAs(user)
  await openScreen('/recognition-item/512')
  // Waiting for the details first keeps the check for absent text from passing on a screen that
  // isn't drawn yet.
  await sees('Item Details')
  await (isReadOnly ? sees : seesNoMore)('Booth Participation')
  expect(document.querySelector('form input')).toHaveProperty('readOnly', isReadOnly)
  await press('Cumulative Item')
  await press('Save')
  await sees('You have successfully updated your Recognition Item')
  expect(server.changes()).toMatchObject([{ method: 'PUT', body: { id: 512, is_cumulative: true, patch: { type_id: 2, value: 1 } } }])
})
