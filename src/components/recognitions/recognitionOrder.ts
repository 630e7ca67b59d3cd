import type { Id } from '@/services/vocabulary/id'
import type { OrderedItem } from '@/widgets/recognitionItems/recognitionItem'

/** A recognition order, alone or as a row of the list. */
export interface RecognitionOrderInfo {
  id: number
  /** 1 early and 2 main, with `girl_orders`; 3 troop, with `troop_orders`. */
  type_id: Id
  type: string
  order_number: string
  order_date: string
  /** "INCOMPLETE", "COMPLETE", or the first letter of the level at which it stands submitted. */
  order_status: string
  troop_desc: string
  service_unit_desc: string
  district_desc?: string | null
  total_cost: number
  /** Every one of its details has been read. */
  read: boolean
  actions?: { saveable: boolean, deletable: boolean, submittable: boolean, unsubmittable: boolean } | null
  girl_orders?: RecognitionOrderDetailRow[] | null
  troop_orders?: RecognitionOrderDetailRow[] | null
}

/** A girl or a line of the troop, as the order lists it. */
export interface RecognitionOrderDetailRow {
  id: number
  first_name?: string | null
  last_name?: string | null
  role?: string | null
  total_sales: number
  read: boolean
  is_complete: boolean
}

/** Items that go together. Of the groups of a row, one is chosen. */
export interface ItemGroup { id: number, selected: boolean, items?: OrderedItem[] | null }

/** A range of the plan, with its bounds, or a level, with its name. */
export interface DetailPlanRow {
  low?: number | null
  high?: number | null
  troop_level?: string
  items_list?: ItemGroup[] | null
}

/** What one girl, or the troop, may choose and has chosen. It goes back to the server whole. */
export interface RecognitionOrderDetail {
  type_id: Id
  first_name?: string | null
  last_name?: string | null
  image_url?: string | null
  girls_registered?: number
  girls_selling?: number
  total_sales?: number
  /** The figure that the plan measures; `id` is the plan's basis. */
  metric?: { id: number, name: string, value: number } | null
  range_items?: DetailPlanRow[] | null
  level_items?: DetailPlanRow[] | null
  extra_items?: OrderedItem[] | null
  actions?: { saveable: boolean } | null
}
