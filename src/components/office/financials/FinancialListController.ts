/*
 * Runs the screen with troop and girl transactions, one grid for each tab. The rights decide which
 * buttons, icons and columns a user gets; they are loaded once in init, after the grids have been
 * built. Adding, editing and viewing open a form drawn by the server, while deleting and locking
 * send a request after a question. A refusal from the server is told in each case, since the
 * rights here only shape what is offered.
 */
import { confirm } from '@/platform/dialogs'
import { actOnServer, failIfRefused, statusOf, tellFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import { soon } from '@/services/requests/soon'
import { bvDataGrid } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { ActionBits } from '@/widgets/serverPages/ActionBits'
import { openServerForm } from '@/widgets/serverPages/openServerForm'
import { financialService, type FinanceTransactionRow as Row } from './financialService'
import { knowsItsTroop, setUpGirlTransaction, setUpTroopTransaction } from './transactionForm'
import { PERMISSION_LOCKTRANSACTION, transactionTabs, type TransactionTab } from './transactionTabs'

/** The list itself shows what was done; only a refusal is told. An empty answer is one. */
const onlyRefusals = { done: '', refusalStays: 10_000 }
/**
 * An answer that carries a status goes on unchanged. Any other is reduced to true or false, so ''
 * and null become false.
 */
const asFormResult = (answer: unknown) => (statusOf(answer) ? answer : Boolean(answer))

export class FinancialListController {
  shownTitle: string = transactionTabs[0].title
  grids!: Record<TransactionTab['id'], DataGrid<Row>>
  /** The rights, on which buttons and icons depend, are known, or late. */
  isReady = false
  private readonly _rights = new ActionBits(() => this._service.getPermission())

  constructor(private readonly _service = financialService) {}

  async init() {
    // This relies on the order of transactionTabs: troop first, girl second.
    const [troop, girl] = transactionTabs
    this.grids = { Troop: this.gridOf(troop), Girl: this.gridOf(girl) }
    // The grids must exist by now, because offerLock goes through them. If the rights come late,
    // offerLock still runs when they arrive.
    await soon(this._rights.load().then(() => this.offerLock()))
    this.isReady = true
  }

  get tab() {
    // The title is the key here, so shownTitle must be exactly one of the titles in
    // transactionTabs.
    return transactionTabs.find(({ title }) => title === this.shownTitle)!
  }

  /** Without an answer it is offered: the server checks. */
  get mayAdd() {
    return !this._rights.isRead || this._rights.allow(this.tab.right)
  }

  add() {
    return this.openForm(this.tab, path`/ported/finance/create?troop=${this.tab.id === 'Troop'}`)
  }

  /** Who may not lock is not offered the column either. */
  private offerLock() {
    for (const grid of Object.values(this.grids)) {
      // The column starts out hidden, so nobody sees it before the rights are known.
      if (this._rights.allow(PERMISSION_LOCKTRANSACTION)) grid.show('LockTran')
      else grid.remove('LockTran')
    }
  }

  private gridOf(tab: TransactionTab) {
    // A locked row can't be changed whatever the rights are; it gets View in place of Edit and
    // Delete.
    const mayChange = (row: Row) => this._rights.allow(tab.right) && !row.LockTran
    // Edit and View open the same address.
    const open = (row: Row) => this.openForm(tab, path`/ported/finance/edit?id=${row.FinanceTranID}`)
    return new DataGrid<Row>({
      ...bvDataGrid.dxGridOptions(() => this._service.getTransactions(tab.id === 'Troop'), tab.columns),
      id: `grid${tab.id}`,
      rowKey: 'FinanceTranID',
      actions: [
        { icon: 'pen', label: 'Edit', shown: mayChange, run: open },
        { icon: 'trash', label: 'Delete', shown: mayChange, run: row => this.remove(tab, row) },
        { icon: 'circle-info', label: 'View', shown: row => !mayChange(row), run: open },
        { icon: 'lock', label: 'Is locked', shown: row => row.LockTran },
      ],
      // LockTran is the one editable column, so the new value is always the wanted lock state.
      onRowUpdating: ({ row, value }) => this.lock(row, value),
    })
  }

  private async openForm({ id }: TransactionTab, url: string) {
    const setUp = id === 'Troop' ? setUpTroopTransaction : setUpGirlTransaction
    const form = { title: `${id} Transaction`, url, alias: 'transaction', setUp, check: knowsItsTroop }
    const saved = await openServerForm(form, 'large')
    // Closed without saving, the form has changed nothing and the list can stay.
    if (!saved) return
    tellFormResult(saved)
    // The grid is picked by the tab that opened the form, not by the one that is shown now.
    await this.grids[id].reload()
  }

  private remove({ id }: TransactionTab, row: Row) {
    const text = `Are you sure you want to delete the Financial Transaction: ${row.TransactionNumber} ?`
    const agrees = () => confirm({ title: 'Delete Message', text })
    // The refusal is raised inside the request, so that deleteRows learns of it before the row is
    // taken out.
    const request = () => this._service.deleteTransaction(row.FinanceTranID).then(asFormResult).then(failIfRefused)
    return actOnServer(() => this.grids[id].deleteRows([row], request), { ...onlyRefusals, agrees })
  }

  private lock({ FinanceTranID, TransactionNumber }: Row, locks: boolean) {
    const text = `Are you sure you want to lock the transaction: ${TransactionNumber}?`
    // Only locking asks first. The request is the same both ways, because the server turns the
    // lock over.
    const agrees = async () => !locks || confirm({ title: 'Lock Transaction', text })
    const request = () => this._service.lockTransaction(FinanceTranID).then(asFormResult)
    return actOnServer(request, { ...onlyRefusals, agrees })
  }
}
