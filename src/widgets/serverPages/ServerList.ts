import { confirm } from '@/platform/dialogs'
import { bvDataGrid, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { dataService } from '@/services/requests/dataService'
import { actOnServer, tellFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import type { IconName } from '@/elements/icons'
import { DataGrid } from '../grid/DataGrid'
import { openServerForm, type ServerForm } from './openServerForm'

type Field<Row> = keyof Row & string

/** A list of the older administration, whose records the server's own forms make and change. */
export interface ServerListOptions<Row> {
  /** Its segment in the server's paths: "bank" in "/ported/bank/list". */
  entity: string
  id: Field<Row>
  /** What questions call a record, "bank", and the field that names it. */
  noun: string
  name: Field<Row>
  columns: GridColumn<Row>[]
  /** The action that switches a record on and off. With it the list shows what is active. */
  activation?: string
  form: Omit<ServerForm, 'url'> & { size?: 'medium' | 'large' }
  /** More icons of a row, each for a dialog. The list loads anew when the dialog ends. */
  dialogs?: { icon: IconName, label: string, open: (row: Row) => Promise<unknown> }[]
}

export class ServerList<Row extends object> {
  readonly grid: DataGrid<Row>
  private hasDialog = false

  constructor(readonly options: ServerListOptions<Row>) {
    const { entity, id, columns, activation, dialogs = [] } = options
    const active = { key: 'Active', caption: 'Active', type: 'boolean', width: 70, filterable: false, editable: true } as const
    this.grid = new DataGrid<Row>({
      ...bvDataGrid.dxGridOptions<Row>(path`/ported/${entity}/list`, [
        ...(activation ? [active] : []), ...columns, { key: id, caption: id, hidden: true },
      ]),
      rowKey: id,
      actions: [
        { icon: 'pen', label: 'Edit', run: row => this.edit(row) },
        ...dialogs.map(({ icon, label, open }) => ({ icon, label, run: (row: Row) => this.inDialog(async () => { await open(row); return true }) })),
        { icon: 'trash', label: 'Delete', run: row => this.remove(row) },
      ],
      onRowUpdating: change => bvDataGrid.toggleActiveState(
        change, () => this.post(activation!, change.row), `Update ${this.title}`, this.question('deactivate', change.row, '?'),
      ),
    })
  }

  /** The noun as buttons and titles write it. */
  get title() {
    return this.options.noun.replace(/\b[a-z]/g, letter => letter.toUpperCase())
  }

  add() {
    return this.openForm(`Add New ${this.title}`, path`/ported/${this.options.entity}/create`)
  }

  edit(row: Row) {
    return this.openForm(`Edit ${this.title}`, path`/ported/${this.options.entity}/edit?id=${row[this.options.id]}`)
  }

  async remove(row: Row) {
    const agreed = await confirm({ title: `Delete ${this.title}`, text: this.question('delete', row, ' ?') })
    if (agreed && await actOnServer(() => this.post('delete', row))) await this.grid.reload()
  }

  private openForm(title: string, url: string) {
    const { size, ...form } = this.options.form
    return this.inDialog(async () => {
      const saved = await openServerForm({ ...form, title, url }, size)
      if (saved) tellFormResult(saved)
      return saved
    })
  }

  /** One dialog at a time, also when it is called for twice before it is there. */
  private async inDialog(open: () => Promise<unknown>) {
    if (this.hasDialog) return
    this.hasDialog = true
    const changed = await open().finally(() => { this.hasDialog = false })
    if (changed) await this.grid.reload()
  }

  private post(action: string, row: Row) {
    const { entity, id } = this.options
    return dataService.post(path`/ported/${entity}/${action}?id=${row[id]}`)
  }

  private question(verb: string, row: Row, end: string) {
    const { noun, name } = this.options
    return `Are you sure you want to ${verb} the ${noun}: ${String(row[name])}${end}`
  }
}
