/*
 * Builds the grid columns for a plan's rows: the level or the bounds first, then the items in
 * words.
 */
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import { boundColumns, levelColumn } from '../planColumns'
import { itemsTextOf, type AnsweredRow } from './olderRecognitionPlan'

export const olderRowColumns = (isByLevel: boolean): GridColumn<AnsweredRow>[] =>
  [...(isByLevel ? [levelColumn(100)] : boundColumns(100)), { key: 'items', caption: 'Items List', value: itemsTextOf }]
