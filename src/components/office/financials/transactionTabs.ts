/*
 * Describes the two tabs of the transactions screen: title, needed right and columns. Both share
 * one set of columns and differ in two, the party and the kind, which columnsWith puts in their
 * places.
 */
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { FinanceTransactionRow } from './financialService'

type Column = GridColumn<FinanceTransactionRow>

/**
 * Each right is a bit of its own, and ActionBits is asked for one at a time.
 */
export const PERMISSION_LOCKTRANSACTION = 1
const PERMISSION_MANAGE_TROOP_FINANCIAL = 2
const PERMISSION_MANAGE_GIRL_FINANCIAL = 4

/**
 * Display and total both use the signed amount, so withdrawals lower the sum.
 */
const signedAmount = (row: FinanceTransactionRow) => row.FinanceAmount * row.Multiplier

const columnsWith = (party: Column, kind: Column): Column[] => [
  { key: 'LockTran', caption: 'Locked', type: 'boolean', width: 80, filterable: false, editable: true, hidden: true },
  { key: 'TransactionNumber', caption: 'Transaction #', title: true },
  { key: 'DistrictDesc', caption: 'District' },
  { key: 'ServiceUnitDesc', caption: 'Service Unit' },
  { key: 'TroopDesc', caption: 'Troop' },
  party,
  { key: 'FinanceDate', caption: 'Date', type: 'writtenDay' },
  kind,
  { key: 'FinanceAmount', caption: 'Amount', type: 'money', width: 120, total: true, leading: true, value: signedAmount },
  { key: 'RefNumber', caption: 'Ref #' },
  { key: 'FinanceTranID', caption: 'Id', hidden: true },
]

/**
 * The order matters: the controller takes the troop tab first and opens with it. As a constant,
 * the ids stay the literal types that key the grids.
 */
export const transactionTabs = [
  {
    id: 'Troop',
    title: 'Troop Transactions',
    right: PERMISSION_MANAGE_TROOP_FINANCIAL,
    reportId: 51,
    columns: columnsWith({ key: 'BankName', caption: 'Bank', width: 114 }, { key: 'FinanceTypeName', caption: 'Type' }),
  },
  {
    id: 'Girl',
    title: 'Girl Transactions',
    right: PERMISSION_MANAGE_GIRL_FINANCIAL,
    reportId: 128,
    columns: columnsWith({ key: 'GirlDesc', caption: 'Girl' }, { key: 'PaymentMethod', caption: 'Payment Method' }),
  },
] as const

export type TransactionTab = typeof transactionTabs[number]
