/**
 * Holds the texts of the card payment in English and Spanish, and those that stay English in both.
 * Payment takes a function that returns one language's set and reads it only when it has something
 * to tell, so the language of that moment counts. The texts under "late" are titles and details
 * for a payer who has left the screen.
 */
const inEnglishEverywhere = {
  total: 'Total',
  tryAgain: 'TRY AGAIN',
  failed: 'An unexpected error has occured. Please try again.',
}

/**
 * Payment expects the shape of EN, so a key that it gets from there belongs in ES too. The shared
 * texts are spread first, which lets a language override one by naming it again below. The payment
 * tests look for pieces of the English wording, such as "check for the confirmation e-mail".
 */
export const strings = {
  EN: {
    ...inEnglishEverywhere,
    header: 'Your order cannot be confirmed until your credit card payment has been successfully completed. '
      + 'Please enter your credit card information and click Pay Now to complete.',
    processing: 'Processing Payment...',
    stay: 'Please stay on this page until the result shows.',
    unknownTitle: 'The result of this payment is unknown',
    unknown: 'No clear answer has come. The order may have been received and the card charged. '
      + 'Please check for the confirmation e-mail before you pay again.',
    late: {
      paid: 'The earlier card payment has gone through',
      payNoMore: 'The order has been received. Please don\'t pay for it again.',
      failed: 'The earlier card payment has not gone through',
    },
    understood: 'OK',
    thanks: 'Thank you for your support',
  },
  ES: {
    ...inEnglishEverywhere,
    header: 'Su pedido no puede ser confirmado hasta que el pago con tarjeta de crédito se haya completado '
      + 'correctamente. Por favor, introduzca la información de su tarjeta de crédito y haga clic en Pagar ahora '
      + 'para completar.',
    processing: 'Procesando el pago...',
    stay: 'Por favor, permanezca en esta página hasta que aparezca el resultado.',
    unknownTitle: 'Se desconoce el resultado de este pago',
    unknown: 'No ha llegado una respuesta clara. Es posible que el pedido se haya recibido y cobrado. '
      + 'Antes de pagar de nuevo, compruebe si le ha llegado el correo de confirmación.',
    late: {
      paid: 'El pago anterior con tarjeta se ha realizado',
      payNoMore: 'El pedido se ha recibido. Por favor, no lo pague de nuevo.',
      failed: 'El pago anterior con tarjeta no se ha realizado',
    },
    understood: 'Entendido',
    thanks: 'Gracias por tu apoyo',
  },
}
