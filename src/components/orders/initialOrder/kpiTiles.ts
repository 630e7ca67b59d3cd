/*
 * Sets the order sheet's totals for this season beside last season's figures from the reply, as
 * tiles for the dashboard.
 */
import { showCents, toCents } from '@/services/tools/money'
import type { KpiBoxTile } from '@/widgets/dashboard/VelKpiBox.vue'
import type { InitialOrderReply } from './initialOrderService'
import type { OrderSheet } from './OrderSheet'

const twoDecimals = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** This season's order beside the last one's. */
export function kpiTiles({ total, unit }: OrderSheet, reply: InitialOrderReply): KpiBoxTile[] {
  // Cut to a whole number. Zero, or text that is no number, leaves the average blank, so nothing
  // is divided by it. For 130 packages and 12 girls the tile shows 10.83.
  const girls = Math.trunc(Number(reply.troop_size))
  const tile = (title: string, firstValue: string | number, secondValue: string | number) =>
    ({ title, firstLable: 'This Season', firstValue, secondLable: 'Last Season', secondValue })
  return [
    { title: 'TOTAL SOLD LAST SEASON', oneRow: 'No Data' },
    tile('PER GIRL AVERAGE', girls ? twoDecimals.format(total.packages / girls) : '', reply.last_year_average ?? 0),
    tile(`TROOP INITIAL ORDER ${unit}`, total.units, reply.last_year_units ?? 0),
    tile('TROOP INITIAL ORDER VALUE', showCents(total.value), showCents(toCents(reply.last_year_value))),
  ]
}
