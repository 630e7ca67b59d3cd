import * as images from './pictureList'

/** The built-in pictures by name. Only their addresses are here; each loads when it shows. */
export const GLOBAL_IMAGES = { images }
