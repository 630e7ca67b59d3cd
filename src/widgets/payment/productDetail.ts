/*
 * Fetches one product's details, nutrition included, and shows them in a dialog. The request runs
 * inside waitFor, and the dialog opens only once there is a product to hand to it.
 */
import { dialogPart, openModal } from '@/platform/dialogs'
import { waitFor } from '@/services/requests/act'
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

/** Its pictures are PNG in Base64. */
export interface ProductDetail {
  name?: string
  color?: string
  image?: string
  description?: string
  nutrition_info?: {
    facts_image?: string
    ingredients?: string
    contains?: string
    diet_exchange?: string
    allergen_information?: string
  } | null
}

const getGeneralCookieNutritionInfo = (id: Id) => baseRequester.invoke<ProductDetail | null>({
  method: 'GET', url: path`/webapi/api/general/cookies/${id}`, params: { nutrition_info: true },
})

/**
 * The component is imported through a function, so its code needn't load before the dialog is
 * wanted.
 */
const ProductDetailDialog = dialogPart(() => import('./ProductDetailDialog.vue'))

/** Tells what is in a product: `<VelCookieCard @more-info="displayCookieDetail" />` */
export async function displayCookieDetail({ id }: { id: Id }, title = 'Nutrition Information') {
  // Both no result from waitFor and an empty answer end here without a dialog.
  const product = (await waitFor(() => getGeneralCookieNutritionInfo(id)))?.answer
  if (product) await openModal(ProductDetailDialog, { product, title }, { closeicon: true })
}
