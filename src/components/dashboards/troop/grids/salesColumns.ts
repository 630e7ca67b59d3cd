/*
 * Defines the columns and summary figures of the three sales grids: by channel, by cookie and by
 * money. The column functions share builders, which makes the names, counts and bands and adapts
 * them to a table or to cards. A count keeps its value in packages and puts the chosen unit only
 * into its text, so changing the unit needs no new columns. The summaries are worked out from the
 * rows alone, in packages and dollars, and don't follow the unit.
 */
import { getCookieMeasurementSize, type Measurement } from '@/filters/quantities'
import { toCents, toDollars } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import { codes } from '@/services/vocabulary/codes'
import { i18n } from '@/services/vocabulary/i18n'
import type { Product } from '@/widgets/dashboard/breakdown'
import { notAvailable, showMoney } from '@/widgets/dashboard/figures'
import type { GridColumn, GridColumns } from '@/widgets/grid/bvDataGrid'
import type { GirlChannelSales, GirlCookieSold, GirlFinancialSummary, GirlRow } from '../troopDashboardService'
import strings from './strings'

type Amount = number | null | undefined

/** Any of the three grids reads only its own part of it. */
export type SalesRow = GirlChannelSales & GirlCookieSold & GirlFinancialSummary

/** How the grids are looked at. */
export interface GridView {
  /**
   * Asked whenever a count is written, not once when the columns are made.
   */
  unit(): Measurement
  /** Cards have no bands above their figures, and one line for a name. */
  asCards: boolean
}

export interface SummaryCell { title: string, figure: string | number, color?: string }

/**
 * Looked up when columns or summaries are made, not when the module is imported.
 */
const texts = () => i18n.getResource(strings).grid

/**
 * The cookie grid passes notAvailable for a missing name; the other two leave it blank. An empty
 * name counts as missing too.
 */
function builders({ unit, asCards }: GridView, missingName = '') {
  const nameColumn = (key: 'first_name' | 'last_name'): GridColumn<GirlRow> =>
    ({ key, caption: texts().names[key], value: row => row[key] || missingName, filterable: false })
  return {
    names: asCards
      ? [{ key: 'name', value: (row: GirlRow) => `${row.first_name || missingName} ${row.last_name || missingName}` }]
      : [nameColumn('first_name'), nameColumn('last_name')],

    // Leaving perCase out, or passing undefined, means the usual case. A product passes its own
    // size instead, and 0 when it has none, so that the usual size isn't taken for it.
    quantity(key: string, caption: string, value: (row: SalesRow) => Amount, perCase: Amount = codes.PACKAGES_PER_CASE) {
      const text = (row: SalesRow) => String(getCookieMeasurementSize(unit(), value(row), perCase))
      return { key, caption, value, text, align: 'end', filterable: false } satisfies GridColumn<SalesRow>
    },

    // On cards the band's caption goes in front of each column's: a band "Transfer" with a column
    // "Value" gives "Transfer Value". The columns are copied, not changed.
    band: (caption: string, columns: GridColumn<SalesRow>[]) =>
      ({ caption, columns: asCards ? columns.map(column => ({ ...column, caption: `${caption} ${column.caption}` })) : columns }),
  }
}

/**
 * Each of these lists serves twice, as the parts of a total and as the columns after it, so a
 * field added to one enters both. The credited and online fields make up the sales total; the
 * delivered ones count only towards the delivery total.
 */
const online = ['online_ecard_quantity', 'online_keyed_quantity', 'online_social_link_quantity'] as const
const delivered = ['delivery_ecard_quantity', 'delivery_keyed_quantity', 'delivery_social_quantity', 'delivery_other_quantity'] as const
const credited = ['initial_order_quantity', 'transfer_quantity', 'booth_quantity', 'cookie_share_quantity'] as const
type ChannelField = typeof online[number] | typeof delivered[number] | typeof credited[number] | 'sales_goal'

/**
 * Shared with the grids' controller, which shows and hides the band by this key.
 */
export const selfReportingBand = 'selfReporting'

export function channelColumns(view: GridView): GridColumns<SalesRow> {
  const { names, quantity, band } = builders(view)
  const captions = texts().channel
  const field = (key: ChannelField) => quantity(key, captions[key], row => row[key])
  // Totals are added up from the row's parts: 12 at a booth and 5 online give 17. The filterable
  // flag is spread in last because quantity sets it to false.
  const total = (key: keyof typeof captions, parts: readonly ChannelField[], filterable = true) =>
    ({ ...quantity(key, captions[key], row => sum(parts.map(part => row[part]))), filterable })
  // The activity band is written out instead of made with band, so on cards its columns keep their
  // plain captions. The online band inside it does put its caption in front.
  return [
    ...names,
    field('sales_goal'),
    {
      caption: captions.band_activity,
      columns: [
        total('sales_quantity', [...credited, ...online], false),
        { key: 'total_owed', caption: captions.total_owed, type: 'money' },
        ...credited.map(field),
        band(captions.band_online, [total('online_total_quantity', online), ...online.map(field)]),
      ],
    },
    {
      ...band(captions.band_delivery, [total('delivery_total_quantity', delivered), ...delivered.map(field)]),
      key: selfReportingBand,
      hidden: true,
    },
  ]
}

/**
 * Both ids are made numbers, so '7' and 7 match. Several entries of one product are added
 * together, and a row without a summary counts as an empty list.
 */
const packagesOf = ({ summary }: GirlCookieSold, product: Product) =>
  sum((summary?.cookies ?? []).filter(({ id }) => Number(id) === Number(product.id)).map(({ quantity }) => quantity))

export function cookieColumns(view: GridView, products: Product[]): GridColumns<SalesRow> {
  const { names, quantity } = builders(view, notAvailable)
  const total = quantity('total_quantity', texts().channel.sales_quantity, row => row.summary?.total_quantity)
  // A total of zero or none reads notAvailable in its text while the value stays; for the money
  // column the value itself is replaced. Products without a short name get no column here, though
  // cookieSummary does count them.
  return [
    ...names,
    { ...total, text: row => (total.value!(row) ? total.text!(row) : notAvailable) },
    { key: 'total_value', caption: texts().channel.total_owed, type: 'money', value: row => row.summary?.total_value || notAvailable },
    ...products.filter(({ shortName }) => shortName).map(product =>
      quantity(`product${product.id}`, product.shortName, row => packagesOf(row, product), product.packagesPerCase ?? 0)),
  ]
}

export function cookieSummary(rows: GirlCookieSold[], products: Product[]): SummaryCell[] {
  // The same packagesOf fills the grid's cells, so a product's figure here agrees with its column.
  const sold = products.map(product => ({ ...product, quantity: sum(rows.map(row => packagesOf(row, product))) }))
  // Multiplied and added in whole cents, so that no fractions of a dollar pile up: 3 packages at
  // 4.10 are 3 * 410 = 1230, shown as 12.30.
  const cents = sum(sold.map(({ quantity, unitCost }) => quantity * toCents(unitCost)))
  return [
    { title: 'TOTAL #', figure: sum(sold.map(({ quantity }) => quantity)) },
    { title: 'TOTAL $', figure: showMoney(toDollars(cents)) },
    ...sold.map(({ shortName, quantity, color }) => ({ title: shortName, figure: quantity, color })),
  ]
}

/**
 * Subtracted in cents: 20.10 owed and 15.05 paid give 2010 - 1505 = 505, so 5.05. It turns
 * negative when more was paid than owed. Column and summary both use it and so agree.
 */
const balanceOf = (row: GirlFinancialSummary) => toDollars(toCents(row.total_owed) - toCents(row.amount_paid))

export function moneyColumns(view: GridView): GridColumns<SalesRow> {
  const { names, quantity, band } = builders(view)
  const captions = texts().inventory
  const money = (key: keyof typeof captions): GridColumn<SalesRow> => ({ key, caption: captions[key], type: 'money' })
  // Builds both keys from the kind: 'transfer' stands for transfer_quantity and transfer_value, so
  // the row's fields and the captions must keep this pattern.
  const pair = (kind: 'initial_order' | 'transfer') =>
    [quantity(`${kind}_quantity`, captions[`${kind}_quantity`], row => row[`${kind}_quantity`]), money(`${kind}_value`)]
  // The balance is the one money column with a value function: it is worked out from the two
  // columns before it.
  return [
    ...names,
    band(captions.band_order, pair('initial_order')),
    band(captions.band_transfer, pair('transfer')),
    money('cookie_share_value'),
    money('total_owed'),
    money('amount_paid'),
    { ...money('balance_due'), value: balanceOf },
  ]
}

export function moneySummary(rows: GirlFinancialSummary[]): SummaryCell[] {
  const captions = texts().inventory
  // Each row's amount is turned into cents before adding, and only the sum goes back to dollars.
  const money = (title: string, value: (row: GirlFinancialSummary) => Amount) =>
    ({ title, figure: showMoney(toDollars(sum(rows.map(row => toCents(value(row)))))) })
  const pair = (title: string, kind: 'initial_order' | 'transfer') => [
    { title: `${title} #`, figure: sum(rows.map(row => row[`${kind}_quantity`])) },
    money(`${title} $`, row => row[`${kind}_value`]),
  ]
  // The figures stand in the same order as the columns of moneyColumns; a column added there needs
  // its figure here too.
  return [
    ...pair(captions.band_order, 'initial_order'),
    ...pair(captions.band_transfer, 'transfer'),
    ...(['cookie_share_value', 'total_owed', 'amount_paid'] as const).map(key => money(captions[key], row => row[key])),
    money(captions.balance_due, balanceOf),
  ]
}
