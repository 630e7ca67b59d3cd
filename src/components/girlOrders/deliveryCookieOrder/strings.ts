/**
 * Holds the texts of the cookie order in English and Spanish, grouped by the part of the visit
 * they belong to: the e-mail check, the earlier orders, the form, the confirmation and the payment
 * summary. The English table sets the shape and the Spanish one is typed by it, so a key that is
 * added, renamed or dropped here has to change there too. Some texts are parts of a sentence:
 * `summary.willDeliver` lacks its subject in both languages, so whatever shows it has to put one
 * in front.
 */
const EN = {
  check: {
    enter_email: 'Enter your Email Address',
    submit: 'Submit',
    enter_email_message_1: 'Please enter the email address that this ecard invitation was sent to for confirmation.',
    enter_email_message_2: 'This will allow you to begin placing your cookie order.',
  },
  history: {
    history_message: 'An order has already been placed using that email address.',
    new_order_button_title: 'Yes! Place New order',
    table: { date: 'Date Ordered', order: 'Order #', name: 'Name', amount: 'Amount', status: 'Status' },
  },
  form: {
    email_text: 'Email Text',
    cookie_info_title: 'Cookie Order',
    required_fields: 'Required fields indicated by *',
    title: 'Delivery Details',
    order_button_now: 'Order & Pay Now',
    order_button_delivery: 'Order & Pay on Delivery',
    unanswered: 'No answer has come, and your order may have been received. '
      + 'Please check for the confirmation e-mail before you order again.',
  },
  confirmation: {
    order: 'Order #',
    order_confirmed: 'Your order has been confirmed.',
    message_thank_you: 'Thank you for your order!',
    message_email_sent: 'An email will be sent confirming your order details.',
  },
  summary: {
    heading: 'Your cookie purchase has been successfully paid!',
    cardNotSaved: 'Dont worry, the credit card information has not been saved to this device. ',
    willDeliver: 'will deliver your cookies as soon as they arrive.',
    details: 'Payment Details',
    labels: { date: 'Date Paid', amount: 'Total Amount', quantity: 'Total Packages' },
    orderMore: 'Order More Cookies',
  },
}

/**
 * `typeof EN` makes a missing or misspelt key a type error, nested ones included. It asks for
 * plain strings, though, so a text that is left in English or is empty passes unnoticed. Where a
 * long text is joined with `+`, the space that ends the first piece is the one gap between the
 * two.
 */
const ES: typeof EN = {
  check: {
    enter_email: 'Ingrese su dirección de correo electrónico',
    submit: 'Enviar',
    enter_email_message_1: 'Dé su confirmación ingresando la dirección de correo electrónico a la que se envió esta '
      + 'tarjeta de invitación electrónica.',
    enter_email_message_2: 'Esto le permitirá comenzar a hacer su pedido de galletas.',
  },
  history: {
    history_message: 'Ya se ha hecho un pedido con esta dirección de correo electrónico.',
    new_order_button_title: 'Sí. Hacer un nuevo pedido.',
    table: { date: 'Fecha del pedido', order: 'Pedido N.º', name: 'Nombre', amount: 'Importe', status: 'Estado' },
  },
  form: {
    email_text: 'Texto del correo electrónico',
    cookie_info_title: 'Pedido de galletas',
    required_fields: 'Los campos obligatorios están marcados con *.',
    title: 'Detalles del envío',
    order_button_now: 'Pedir y pagar ahora',
    order_button_delivery: 'Pedir y pagar contra entrega',
    unanswered: 'No ha llegado ninguna respuesta y es posible que su pedido se haya recibido. '
      + 'Antes de pedir de nuevo, compruebe si le ha llegado el correo de confirmación.',
  },
  confirmation: {
    order: 'Pedido N.º',
    order_confirmed: 'Su pedido ha sido confirmado.',
    message_thank_you: '¡Gracias por su pedido!',
    message_email_sent: 'Se le enviará un correo electrónico para confirmar los detalles de su pedido.',
  },
  summary: {
    heading: '¡Su compra de galletas se ha pagado correctamente!',
    cardNotSaved: 'No se preocupe, la información de la tarjeta de crédito no se ha guardado en este dispositivo.',
    willDeliver: 'entregará sus galletas tan pronto como lleguen.',
    details: 'Detalles del pago',
    labels: { date: 'Fecha de pago', amount: 'Cantidad total', quantity: 'Paquetes totales' },
    orderMore: 'Pedir más cookies',
  },
}

/**
 * A look-up by language has to use these keys in capitals. Both tables have the same type, so code
 * that picks one by a variable key needs no case for either language.
 */
export const strings = { EN, ES }
