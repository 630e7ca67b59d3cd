import { notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'

export { default as ColorField } from './ColorField.vue'
export { default as ProductPicture } from './ProductPicture.vue'
export { productService, type ProductRecord } from './productService'

/** Saves a product, of the catalogue or of the council. A refusal stays long enough to be read. */
export const sendProduct = async (save: () => Promise<unknown>) =>
  Boolean(await act(save, { failed: text => notify(text, 'error', 10_000) }))
