/*
 * Wraps the server's addresses for financial transactions: the rights, the list, deleting,
 * locking, and the choices that the transaction form offers. Lists of choices pass through
 * toChoices on their way to the form; a searched troop comes back raw, with its troops, girls and
 * banks in one answer.
 */
import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { toChoices, type PortedChoices } from '../choices/ChoiceList'

export interface FinanceTransactionRow {
  FinanceTranID: number
  LockTran: boolean
  TransactionNumber: string
  DistrictDesc: string
  ServiceUnitDesc: string
  TroopDesc: string
  /**
   * The troop tab shows BankName and FinanceTypeName, the girl tab GirlDesc and PaymentMethod.
   */
  BankName?: string
  GirlDesc?: string
  FinanceDate: string
  FinanceTypeName?: string
  PaymentMethod?: string
  /** In dollars; it is shown and summed times its `Multiplier`. */
  FinanceAmount: number
  /**
   * Gives the amount its sign: 12.5 times -1 is shown as -12.50.
   */
  Multiplier: number
  RefNumber: string
}

export interface TroopSearchResult {
  /**
   * Without Data no troop was found; the form treats an empty or null answer the same way.
   */
  Data?: { ServiceUnitID: number, TroopID: number, Troops: PortedChoices, Girls: PortedChoices, Banks: PortedChoices }
}

const choices = (url: string) => dataService.get<PortedChoices>(url).then(toChoices)

export const financialService = {
  getPermission: () => dataService.post('/ported/finance/permission', undefined, { quiet: true, repeatable: true }),
  getTransactions: (troop: boolean) => dataService.get<FinanceTransactionRow[]>(path`/ported/finance/list?troop=${troop}`),
  deleteTransaction: (id: number) => dataService.post(path`/ported/finance/delete?id=${id}`),
  /** Unlocks a locked one. */
  lockTransaction: (id: number) => dataService.post(path`/ported/finance/LockTransaction?id=${id}`),
  getTroops: (serviceUnitID: string) => choices(path`/ported/Finance/GetTroopList?serviceUnitID=${serviceUnitID}`),
  getBanks: (serviceUnitID: string) => choices(path`/ported/Finance/GetBankList?serviceUnitID=${serviceUnitID}`),
  getGirls: (troopID: string) => choices(path`/ported/Finance/GetGirlList?troopID=${troopID}`),
  searchTroop: (search: string) => dataService.get<TroopSearchResult | '' | null>(path`/ported/Finance/SearchTroop?search=${search}`),
}
