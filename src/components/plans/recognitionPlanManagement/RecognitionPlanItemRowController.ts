import { FormRecord } from '@/forms/form'
import { LoadedList } from '@/services/requests/LoadedList'
import { labelOf } from '../choices'
import { asText, linesThatApply } from '../olderScreens/olderForm'
import { isExtraRow, type OlderRow } from './olderRecognitionPlan'
import { recognitionPlanService } from './recognitionPlanService'
import { RowItems } from './RowItems'

const isWhole = (text: string) => /^\d+$/.test(text)

/** A range, a level or the extra items of a recognition plan in their dialog. It works on a copy. */
export class RecognitionPlanItemRowController {
  readonly form = new FormRecord()
  readonly kind: 'range' | 'level' | 'extra'
  readonly items: RowItems
  /** As they are typed or chosen. */
  readonly fields: { low: string, high: string, troopLevel: string, operator?: boolean }
  readonly troopLevels = new LoadedList(() => this._service.getTroopLevels())

  constructor(private readonly _row: OlderRow, isByLevel: boolean, private readonly _service = recognitionPlanService) {
    const { low, high, troop_level_id, select_items_operator, items_list } = _row
    this.kind = isByLevel ? 'level' : isExtraRow(_row) ? 'extra' : 'range'
    this.fields = { low: asText(low), high: asText(high), troopLevel: asText(troop_level_id), operator: select_items_operator }
    this.items = new RowItems(items_list)
  }

  init() {
    if (this.kind === 'level') {
      void this.troopLevels.load()
      for (const item of this.items.selected) void this._service.loadRecognitionItemImage(item)
    }
    return this.items.load()
  }

  get errors() {
    const { low, high, troopLevel } = this.fields
    if (this.kind !== 'range') return linesThatApply({ 'Troop Level is required.': this.kind === 'level' && !troopLevel })
    return linesThatApply({
      // An empty field says so itself.
      '': !low || !high,
      'Plan Range Min value is not valid.': low && !isWhole(low),
      'Plan Range Max value is not valid.': high && !isWhole(high),
      'Plan Range Min value must be less than Max value.': low && high && Number(low) >= Number(high),
    })
  }

  /** The changed row, when it is complete. A row keeps its level's name while the levels are not there. */
  submit(): OlderRow | undefined {
    this.form.invalidate()
    if (this.errors.length) return undefined
    const { low, high, troopLevel, operator } = this.fields
    const places = {
      range: { low: Number(low), high: Number(high), is_extra: false },
      extra: { low: null, high: null, is_extra: true },
      level: { troop_level_id: troopLevel, troop_level: labelOf(this.troopLevels, troopLevel) ?? this._row.troop_level },
    }
    return { ...this._row, ...places[this.kind], select_items_operator: operator, items_list: this.items.selected }
  }
}
