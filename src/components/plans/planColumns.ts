import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { ProceedPlanRow } from './proceedPlan'
import { HUNDREDTHS, showBound, type Range, type Scale } from './ranges'

/** "Min" and "Max": in the metric's decimals, or without a scale as they are stored. */
export const boundColumns = (width: number, scale?: Scale): GridColumn<Range>[] => (['low', 'high'] as const).map(key => ({
  key,
  caption: key === 'low' ? 'Min' : 'Max',
  type: 'number',
  width,
  text: scale && (row => showBound(row[key], scale)),
}))

export const levelColumn = (width: number) => ({ key: 'troop_level', caption: 'Level', width })

/** The rows of a proceed plan, by level or by range. */
export const proceedRowColumns = (isByLevel: boolean, width: number, scale?: Scale): GridColumn<ProceedPlanRow>[] => [
  { key: 'cookie_type', caption: 'Cookies' },
  ...(isByLevel ? [levelColumn(width)] : boundColumns(width, scale)),
  { key: 'proceed', caption: 'Proceed', type: 'number', width, text: row => showBound(row.proceed, HUNDREDTHS) },
]

export const rowsTitle = (isByLevel: boolean) => (isByLevel ? 'Plan Level Items' : 'Plan Range Items')

/** The list that a plan's basis names. */
export const rowListName = (isByLevel: boolean) => (isByLevel ? 'level_items' : 'range_items')
