/** What the customer will read. It goes by the e-card's language, not by the app's. */
export default {
  EN: {
    directShip: 'Order online and your wrenfold cookies will be shipped to your address via TovrinPost! *shipping charges will apply.',
    delivery: 'I want a wrenfold to deliver the cookies to my door!',
    order: 'Order Now',
  },
  ES: {
    directShip: 'Haga el pedido en línea y reciba las galletas de Wrenfold en su domicilio '
      + 'por medio del servicio de Envío directo de Biscova. *Se aplican gastos de envío.',
    delivery: 'Deseo que una Wrenfold me entregue las galletas en mi domicilio.',
    order: 'Realice un pedido ahora',
  },
}
