/*
 * Holds the state for editing one council product or adding a new one from the catalogue. An
 * existing product loads its record by id; a new one starts from a placeholder that choose()
 * replaces with the record of the picked product. The draft, chosenId and isChoosing must move
 * together, because save() sends whatever the draft holds at that moment.
 */
import { PerChoice } from '@/forms/PerChoice'
import { notify } from '@/platform/dialogs'
import { firstMessage } from '@/services/requests/firstMessage'
import { inTime } from '@/services/requests/inTime'
import { latest } from '@/services/requests/latest'
import { LoadedList } from '@/services/requests/LoadedList'
import { Draft } from '../Draft'
import { productService, sendProduct } from '../productManagement/productManagement'
import { availabilities, councilProductService, type CouncilProductRecord } from './councilProductService'

const available = (isOffered: boolean) => Object.fromEntries(Object.keys(availabilities).map(flag => [flag, isOffered]))
/**
 * Any number not above 0 would do for saveCouncilProduct, which then posts. This one also marks
 * the placeholder that awaitsProduct looks for.
 */
const noProductId = -1
const noProduct = (): CouncilProductRecord => ({ productId: noProductId, ...available(true) })

export class CouncilProductItemController {
  draft = new Draft<CouncilProductRecord>()
  catalogue = new LoadedList()
  chosenId: number | null = null
  /** The chosen product's record is on its way. */
  isChoosing = false
  private readonly _getProduct
  private readonly _chosen = new PerChoice<CouncilProductRecord | undefined>(null)

  constructor(
    private readonly id: number,
    private readonly _councilProductService = councilProductService,
    private readonly _productService = productService,
  ) {
    this._getProduct = latest((id: number) => inTime(_productService.getProduct(id)))
  }

  get isNew() {
    // Written as a negation so that NaN counts as new too, like 0.
    return !(this.id > 0)
  }

  /** Nothing can be entered yet: the product brings its own price and all else. */
  get awaitsProduct() {
    return this.draft.record?.productId === noProductId
  }

  init() {
    if (this.isNew) void this.loadCatalogue()
    return this.draft.load(async () => {
      if (this.isNew) return noProduct()
      // The id is set here because the service chooses between put and post by productId.
      return Object.assign(await this._councilProductService.getCouncilProduct(this.id), { productId: this.id })
    })
  }

  loadCatalogue() {
    return this.catalogue.load(async () => (await this._productService.getProducts() ?? [])
      .filter(product => product.is_active)
      .map(product => ({ value: product.id!, text: product.product_name ?? '' })))
  }

  /** What is saved is always the product that shows as chosen. */
  async choose() {
    // The placeholder is handed over as undefined. Kept as an entry, it would come back for that
    // choice later instead of the product being fetched.
    const entered = this._chosen.turnTo(this.chosenId, this.awaitsProduct ? undefined : this.draft.record)
    this.draft.record = entered ?? noProduct()
    this.isChoosing = !entered
    // What was entered for this product is back in the draft, so an answer still on its way for
    // another one must not replace it.
    if (entered) return this._getProduct.cancel()
    try {
      const product = await this._getProduct(this.chosenId!)
      // Only an explicit false in is_shift_only turns the four availabilities on; true or a
      // missing value turns them all off.
      this.draft.record = { ...product, ...available(product.is_shift_only === false) }
    } catch (failure) {
      // The draft still holds the placeholder here, so the choice is emptied to match it.
      this.chosenId = null
      notify(firstMessage(failure), 'error', 10_000)
    }
    this.isChoosing = false
  }

  /** True when it is saved. */
  async save() {
    // While a product is on its way the draft is only the placeholder, which must not be sent.
    if (this.isChoosing || !this.draft.passes()) return false
    const record = { ...this.draft.record, council_cost: this.draft.record!.council_cost ?? null }
    return sendProduct(() => this._councilProductService.saveCouncilProduct(record))
  }
}
