/**
 * Texts for a card payment's fields in English and Spanish. `errors` is a single object that `EN`
 * and `ES` both refer to, so a message changed here changes in both languages.
 */
const errors = {
  cardNumber: '* Invalid Card Number',
  cardExpiration: '* Invalid Card Expiration',
  cardCvv: '* Invalid Card CVV',
  zipCode: '* Invalid Zip Code',
  required: 'Please complete all required fields.',
  failed: 'An unexpected error has occured. Please try again.',
}

/**
 * Both languages hold the same keys, so a text that is added to one needs its counterpart in the
 * other.
 */
export const strings = {
  EN: {
    total: 'Total',
    cardNumber: 'Card Number',
    cardExpiration: 'Card Expiration',
    cardCvv: 'Card CVV',
    zipCode: 'Card Holder Billing Address Zip Code',
    back: 'Back',
    pay: 'Pay Now',
    missing: 'The card fields can\'t be shown. Please check your connection.',
    again: 'Try Again',
    errors,
  },
  ES: {
    total: 'Total',
    cardNumber: 'Número de tarjeta',
    cardExpiration: 'fecha de vencimiento de la tarjeta',
    cardCvv: 'Tarjeta CVV',
    zipCode: 'Titular de la tarjeta Dirección de facturación Código postal',
    back: 'Espalda',
    pay: 'Pagar ahora',
    missing: 'No se pueden mostrar los campos de la tarjeta. Compruebe su conexión.',
    again: 'Intentar de nuevo',
    errors,
  },
}
