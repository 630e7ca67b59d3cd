/** Every e-card offers direct ship; "DELIVERY" also offers that the girl brings the cookies. */
export type EcardType = 'DELIVERY' | 'BISCDIRECT'

const atImages = (file: string) => `/webapi/content/images/${file}`

/** The server keeps them. They serve both languages. */
export const ecardPictures = {
  ecard_success: atImages('sent-illustration.png'),
  girl_delivery: atImages('door-delivery-135x100.png'),
  bisc: atImages('directship-graphic-135x100.png'),
  delivery_small: atImages('door-delivery-graphic-220x115-v2.png'),
  bisc_small: atImages('directship-graphic-220x115.png'),
  bisc_large: atImages('direct-ship-email-header-600x225.png'),
}
