/*
 * Holds one row of a proceed plan while it is typed, checks it and gives it back. The constructor
 * turns the stored proceed into text, `errors` judges that text and the other fields, and `submit`
 * returns a new row with the proceed as a number again, or nothing while errors remain. The caller
 * puts the result into its list.
 */
import { FormRecord } from '@/forms/form'
import { LoadedList } from '@/services/requests/LoadedList'
import { labelOf } from '../choices'
import { asText, linesThatApply } from '../olderScreens/olderForm'
import type { ProceedPlanRow } from '../proceedPlan'
import { proceedPlanService } from './proceedPlanService'

/** A range or a level of a proceed plan in its dialog. It works on a copy. */
export class ProceedPlanItemRowController {
  readonly form = new FormRecord()
  readonly row: ProceedPlanRow
  /** As it is typed: "1.25". */
  amount: string

  readonly cookieTypes = new LoadedList(() => this._service.getCookieTypes())
  readonly troopLevels = new LoadedList(() => this._service.getTroopLevels())

  constructor(data: ProceedPlanRow, private readonly isByLevel: boolean, private readonly _service = proceedPlanService) {
    // A bound of 0 becomes null here, so it shows as missing and has to be filled in.
    const place = isByLevel
      ? { troop_level_id: asText(data.troop_level_id) }
      : { low: data.low || null, high: data.high || null }
    // The -1 of a freshly added row becomes 0, the id of a row that is not stored; stored ids
    // stay.
    this.row = { ...data, ...place, id: Math.max(0, data.id), cookie_type_id: asText(data.cookie_type_id) }
    // Puts a point before the last two digits: "125" becomes "1.25".
    this.amount = data.proceed == null ? '' : _service.proceedDecimalToText(data.proceed).replace(/\d\d$/, '.$&')
  }

  init() {
    void this.cookieTypes.load()
    if (this.isByLevel) void this.troopLevels.load()
  }

  get errors() {
    const { isByLevel, amount } = this
    const { low, high, troop_level_id, cookie_type_id } = this.row
    // The format allows one digit before the point, so 9.99 is the highest proceed. "0.00" fits
    // the format and is caught by the check for 0 instead.
    return linesThatApply({
      'Proceed is required.': !amount,
      'Proceed is invalid.  The expected format is X.XX.': amount && !/^\d\.\d\d$/.test(amount),
      'Range Min is required.': !isByLevel && !low,
      'Range Max is required.': !isByLevel && !high,
      'Troop Level is required.': isByLevel && !troop_level_id,
      'Cookie Type is required.': !cookie_type_id,
      'Proceed must be greater than 0.': this.proceed === 0,
      'Range Min value cannot be greater than Max value.': !isByLevel && low && high && low > high,
    })
  }

  /** The changed row, when it is complete. A row keeps its names while their lists are not there. */
  submit(): ProceedPlanRow | undefined {
    this.form.invalidate()
    if (this.errors.length) return undefined
    const { row } = this
    const level = this.isByLevel && { troop_level: labelOf(this.troopLevels, row.troop_level_id) ?? row.troop_level }
    const cookie_type = labelOf(this.cookieTypes, row.cookie_type_id) ?? row.cookie_type
    return { ...row, ...level, cookie_type, proceed: this.proceed }
  }

  private get proceed() {
    // Takes out the point that the constructor put in: "1.25" is converted from "125".
    return this._service.proceedTextToDecimal(this.amount.replace('.', ''))
  }
}
