/*
 * Loads a product or starts a new one, takes in a picture and saves the result. The draft holds
 * the record that the form edits; pictures are read in the background and written into it, so
 * saving has to wait for them.
 */
import { notify } from '@/platform/dialogs'
import { LoadedList } from '@/services/requests/LoadedList'
import { readFile, takeFile } from '@/widgets/files/readFile'
import { Draft } from '../Draft'
import { sendProduct } from './productManagement'
import { productService, type ProductRecord } from './productService'

const newProduct: ProductRecord = { price: 4, product_type_id: 1, is_active: false, is_shift_only: false }

export class ProductItemController {
  draft = new Draft<ProductRecord>()
  types = new LoadedList()
  /** The pictures that were chosen, one after the other. */
  private _reading = Promise.resolve()

  constructor(private readonly id: number, private readonly _productService = productService) {}

  init() {
    void this.loadTypes()
    // A new product starts from a copy, so that edits don't reach the shared defaults.
    return this.draft.load(async () => (this.id > 0 ? this._productService.getProduct(this.id) : { ...newProduct }))
  }

  loadTypes() {
    return this.types.load(this._productService.getProductTypes)
  }

  takePicture(event: Event) {
    const file = takeFile(event)
    if (!file?.type.includes('image')) return
    // Readings are chained, so the picture chosen last wins even if an earlier one takes longer. A
    // failed reading is told and doesn't block the next.
    this._reading = this._reading.then(() => readFile(file)).then(
      (image) => { this.draft.record!.image = image },
      () => notify('The picture could not be read.', 'error', 5000),
    )
  }

  /** True when it is saved. */
  async save() {
    return this.draft.passes() && sendProduct(async () => {
      // Without this wait, a quick save could send the record before its picture has arrived.
      await this._reading
      return this._productService.saveProduct(this.draft.record!)
    })
  }
}
