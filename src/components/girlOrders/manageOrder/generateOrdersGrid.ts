/*
 * Describes the table of orders: where its rows come from, how many fit a page, and how each
 * column draws its text. The grid calls `dataSource` itself, so building it needs no orders yet.
 */
import { fullName } from '@/filters/fullName'
import { showDay } from '@/services/tools/days'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { GirlOrder } from '../girlOrder'
import { displayPaid, displayPaymentMethod, displaySource, displayStatus, displayType } from '../orderTexts'

/**
 * A path into the nested contact. It is the column's key, hence the initial order is by first name
 * though the cell shows the full name, and the controller sorts by it again on returning to the
 * list.
 */
export const byName = 'delivery_contact.first_name'

const dayOrdered = (order: GirlOrder) => showDay(order.order_date, 'MMMM D, YYYY')

/**
 * A column's `key` names the field, while `text` words it for the reader. `paid` also has a
 * `value`, which turns a missing flag into false so that both count alike. The payment method's
 * text comes from the id, not from the field that its key names. Action cells hold no data, so
 * they neither sort nor filter.
 */
export const generateOrdersGrid = (dataSource: () => Promise<unknown>) => new DataGrid<GirlOrder>({
  dataSource,
  rowKey: 'id',
  pageSize: 10,
  narrowPageSize: 5,
  headerFilter: true,
  emptyText: 'There are no orders to show.',
  columns: [
    { key: byName, caption: 'Customer', width: 176, sorted: 'asc', text: order => fullName(order.delivery_contact) },
    { key: 'order_date', caption: 'Order Date', width: 168, type: 'day', text: dayOrdered },
    { key: 'source', caption: 'Source', width: 112, text: order => displaySource(order.source) },
    { key: 'type', caption: 'Type', width: 120, text: order => displayType(order.type) },
    { key: 'status', caption: 'Status', status: true, width: 112, text: displayStatus },
    { key: 'amount', caption: 'Amount', width: 120, type: 'money' },
    { key: 'paid', caption: 'Paid', width: 92, value: order => !!order.paid, text: displayPaid },
    { key: 'payment_method', caption: 'Payment Method', text: order => displayPaymentMethod(order.payment_method_id) },
    { key: 'actions', caption: 'Actions', width: 104, align: 'end', fixed: true, sortable: false, filterable: false },
  ],
})
