/** One size in which a reward is offered. */
export interface RewardSize {
  /** Given by the server; an order chooses a size by it. */
  id?: number
  /** 1 (youth small) to 9 (XXXL). */
  type_id: number
  sku_code: string
  /** Only from XL upward. */
  price?: number | null
}

export interface RewardPart {
  /** 1 apparel, 2 socks; absent for a reward without sizes. */
  size_type_id?: number | null
  sizes?: RewardSize[] | null
  /** In an order: the `id` of the chosen size. */
  selected_size_id?: number | null
}

export interface PatchPart {
  /** 1 manually tracked, 2 booth, 3 Cookie Share, 4 gluten free, 5 online. */
  type_id?: number
  /** Booth sales or packages that earn it. */
  value?: number | null
  /** Which Cookie Share sales count: 1 both, 2 virtual, 3 tracked. */
  cookie_share_type_id?: number | null
}

/** A reward, a patch or an achievement bar, as the catalogue, the plans and the orders carry it. */
export interface RecognitionItem {
  id: number
  item_name: string
  item_code: string
  price?: number | '' | null
  is_cumulative: boolean
  /** 1 reward, 2 patch, 3 achievement bar. The parts of the other kinds are empty, null or missing. */
  type_id: number
  type?: string | null
  notes?: string | null
  /** When saved: a data address is a new picture, null keeps the stored one, and the empty text removes it. */
  image?: string | null
  image_url?: string | null
  is_active?: boolean
  /** Of the maker's catalogue, not the council's own. */
  is_vel_item?: boolean
  assigned_to_plan?: boolean | null
  reward?: RewardPart | null
  patch?: PatchPart | null
  achievement_bar?: { min?: number | null } | null
  /** Its place in the council's choice. */
  Sequence?: number
}

/** An item as an order carries it. */
export interface OrderedItem extends RecognitionItem {
  /** An extra that has been taken. */
  selected?: boolean
  /** An extra that is always part of the order. */
  mandatory?: boolean
  quantity?: { min?: number | null, max?: number | null, value?: number | null } | null
}

/** What a card of an order is made from. */
export interface OrderItemCard {
  item: OrderedItem
  category?: string
}

/** What an order calls the sizes 1 to 9. */
export const sizeLabels = ['YTH-S', 'YTH-M', 'YTH-L', 'S', 'M', 'L', 'XL', 'XXL', 'XXXL']
