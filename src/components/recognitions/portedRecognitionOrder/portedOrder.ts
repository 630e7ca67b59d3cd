import type { Id } from '@/services/vocabulary/id'

type OptionalId = Id | null
type Figure = number | string | null

export interface RecognitionGirlEntry { GirlID: number, Name: string, NeedsReview: boolean, NeedsReviewForSelection: boolean }

export interface RecognitionItemEntry {
  RecognitionID: number
  RecognitionName: string
  ImageUrl?: string | null
  Image?: { Image?: string, ImageBase64?: string } | null
  /** It takes a quantity, which travels as text once it was typed. */
  IsExtraItem: boolean
  Quantity?: number | string | null
  /** Null for an item without sizes. */
  SizeID?: number | null
  Varieties?: { SizeId: number, SizeName: string }[] | null
}

/** A range, the level or the extra items. */
export interface RecognitionSection {
  NeedsSelection?: boolean | null
  /** True: every item is given. Else one is chosen. */
  SelectionType?: boolean | null
  SelectedItemRecognitionID?: number | null
  Items?: RecognitionItemEntry[] | null
}

/** An order of the older screens. The server fills it, and it goes back whole. */
export interface RecognitionOrder {
  id: number
  recognition_type_id?: string
  is_default?: boolean
  /** On the creation screen: the troop is given by its number. */
  is_TroopUser?: boolean
  /** The order is a troop's own volunteer's. */
  is_barpatch?: boolean
  district_id?: OptionalId
  serviceunit_id?: OptionalId
  troop_id?: OptionalId
  district_desc?: string | null
  serviceunit_desc?: string | null
  troop_desc?: string | null
  /** Goes out as the plan type's name; in answers, 3 marks a troop plan. */
  selectedPlanType?: OptionalId
  girls_reg?: Figure
  girls_selling?: Figure
  troop_sales?: Figure
  sales_registered?: Figure
  sales_selling?: Figure
  girls?: RecognitionGirlEntry[] | null
  /** The girl who is chosen in the list, and the one whose selections the record holds. */
  girl_id?: OptionalId
  currentGirl_id?: OptionalId
  currentGirlName?: string | null
  curSelectedGirlTotalSales?: Figure
  curSelectedGirlHasRecognitions?: string | null
  recognitionPlan_name?: string | null
  ranges?: (RecognitionSection & { RangeID: number, Low?: Figure, High?: Figure })[] | null
  troop_level?: (RecognitionSection & { LevelID: number, LevelName?: string }) | null
  extraItem_list?: RecognitionSection | null
  orderType?: string
  orderDate?: string
  orderCost?: number
  orderStatus?: string
  change_orderstatus?: boolean
  delete_permission?: boolean
  show_commit?: boolean
  show_uncommit?: boolean
  show_review?: boolean
  commitall_permission?: boolean
  uncommit_permission?: boolean
  reviewall_permission?: boolean
}

const usedFields = [
  'id', 'is_default', 'is_TroopUser', 'district_id', 'serviceunit_id', 'troop_id', 'district_desc', 'serviceunit_desc',
  'troop_desc', 'selectedPlanType', 'girls_reg', 'girls_selling', 'troop_sales', 'sales_registered', 'sales_selling', 'girls',
  'girl_id', 'currentGirl_id', 'currentGirlName', 'curSelectedGirlTotalSales', 'curSelectedGirlHasRecognitions',
  'recognitionPlan_name', 'ranges', 'troop_level', 'extraItem_list', 'orderType', 'orderDate', 'orderCost', 'orderStatus',
  'change_orderstatus', 'delete_permission', 'show_commit', 'show_uncommit', 'show_review', 'commitall_permission',
  'uncommit_permission', 'reviewall_permission',
] satisfies (keyof RecognitionOrder)[]

/** No screen reads these; they travel from the answer to the request. */
const carriedLists = ['girl_list', 'girlId_needReview', 'girlId_needReviewSelection', 'range_items', 'level_items']
const carriedFields = [
  'name', 'is_active', 'planType_id', 'status', 'needs_review', 'allow_save', 'allow_commit', 'allow_refresh', 'action',
  'editable', 'failed_commits', 'show_district', 'show_serviceunit', 'show_troop', 'show_cost', ...carriedLists,
]

const blankOrder = (): RecognitionOrder => ({
  id: -1,
  is_default: false,
  is_TroopUser: false,
  is_barpatch: false,
  girls: [],
  ranges: [],
  ...Object.fromEntries(carriedLists.map(name => [name, []])),
})

const fieldsOf = (answer: object, names: string[]) => Object.fromEntries(names.map(name => [name, Reflect.get(answer, name)]))

/** Only the fields of the record are kept of an answer. */
export const orderFrom = (answer: RecognitionOrder): RecognitionOrder =>
  ({ ...blankOrder(), ...fieldsOf(answer, [...usedFields, ...carriedFields]), is_barpatch: answer.is_TroopUser })

/** A new order takes only the user's scope from the server. */
export const newOrderFrom = (answer: object): RecognitionOrder => ({
  ...blankOrder(),
  ...fieldsOf(answer, ['is_default', 'is_TroopUser', 'troop_desc', 'district_id', 'serviceunit_id', 'troop_id']),
  recognition_type_id: '1',
})

export const copyOf = (order: RecognitionOrder) => JSON.parse(JSON.stringify(order)) as RecognitionOrder

/** A copy to be sent: pictures never travel back. */
export function withoutPictures(order: RecognitionOrder) {
  const copy = copyOf(order)
  const sections = [...copy.ranges ?? [], copy.troop_level, copy.extraItem_list]
  for (const item of sections.flatMap(section => section?.Items ?? [])) {
    item.ImageUrl = ''
    if (item.Image) Object.assign(item.Image, { Image: '', ImageBase64: '' })
  }
  return copy
}
