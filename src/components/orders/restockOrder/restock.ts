/*
 * Describes a cupboard's restock order to the order form: its fields, its products, its texts and
 * the statement above which it is submitted.
 */
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import type { Party } from '@/widgets/pickers/CupboardOrTroopController'

/** A cupboard's order for more cookies during the season. */
export const restock: OrderKind<Party> = {
  path: 'restock',
  type: 'RESTOCK',
  title: 'Restock Order',
  name: 'Restock order',
  fields: { type: 'sent', id: 'sent' },
  // The unit hangs on the restock setting alone, with no fallback here.
  unit: units => units.restock,
  products: 'restock',
  submitText: 'By clicking the \'Submit\' button, I agree that I am authorized to commit my Wrenfold Council to purchasing '
    + 'the quantity of cookies indicated in the order per the Terms & Conditions of our contract with VEL Bakers.',
}
