/*
 * Checks the texts written for recognition items and groups, and which items a row may hold. One
 * table runs each sample item through five readers at once, so that their differences show side by
 * side.
 */
import { expect, test } from 'vitest'
import * as texts from './itemTexts'
import type { RecognitionItem } from './recognitionPlan'

/**
 * A patch unless the fields say otherwise; they are spread last and win.
 */
const item = (fields: Partial<RecognitionItem>): RecognitionItem =>
  ({ id: 1, item_name: 'A', item_code: 'A', is_cumulative: false, type_id: 2, type: 'Patch', ...fields })

// A booth patch of 3 reads "3 Booths" on the card but "3 Booth" in the list of plans. A bar
// without a type loses its texts and is still kept out of rows, as that goes by type_id.
test.each([
  [{ type_id: 1, type: 'Reward', is_cumulative: true }, ['Reward | C', '', ' - ', 'Additional Items', true]],
  [{ patch: { type_id: 1 } }, ['Manual Patch | NC', '', ' - ', 'Manually Tracked', true]],
  [{ patch: { type_id: 2, value: 3 } }, ['Booth Sale Patch | NC', '3 Booths', '3 Booths', '3 Booth', false]],
  [{ patch: { type_id: 5, value: 50 } }, ['Online Patch | NC', '50 Packages', '50 Packages', '50 Packages', false]],
  [{ patch: null }, ['', '', '', '', true]],
  [{ type_id: 3, type: 'Bar', achievement_bar: { min: 50 } }, ['Bar | NC', '50+', '50+ Packages', '50+', false]],
  [{ type_id: 3, type: null, achievement_bar: { min: 50 } }, ['', '', '', '', false]],
])('%o: category, caption, sales in the editor and in the list, and whether a row may hold it', (fields, expected) => {
  // The order must match that of the expected values.
  const readers = [
    texts.getRecognitionItemCategory, texts.getRecognitionItemImageCaption,
    texts.getExtraSalesText, texts.getRecognitionItemSalesDescription, texts.mayStandInRow,
  ]
  expect(readers.map(read => read(item(fields)))).toEqual(expected)
})

test('writes a row\'s groups and passes over empty ones', () => {
  // Empty groups stand in front and in between, so a stray "()" or "OR" would show.
  const items_list = [[], ['A', 'B'], [], ['C']].map(names => names.map(item_name => item({ item_name })))
  expect(texts.getRecognitionPlanItemsToString({ items_list })).toBe('(A + B) OR (C)')
})
