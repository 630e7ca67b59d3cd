/** The icons in use, by the names of their files. Adding one here is all it takes. */
export const iconNames = [
  'angles-left', 'angles-right', 'arrow-down', 'arrow-left', 'arrow-right', 'arrow-up', 'arrow-up-right-from-square',
  'arrows-rotate', 'bars', 'calendar-days', 'camera', 'check', 'chevron-down', 'chevron-left', 'chevron-right',
  'chevron-up', 'circle-check', 'circle-exclamation', 'circle-info', 'circle-question', 'circle-xmark',
  'clock-rotate-left', 'cookie-bite', 'download', 'ellipsis-vertical', 'envelope', 'eye', 'eye-slash', 'facebook',
  'file', 'file-excel', 'file-image', 'file-pdf', 'file-powerpoint', 'file-word', 'file-zipper', 'filter', 'flickr',
  'gear', 'image', 'instagram', 'key', 'list', 'location-dot', 'lock', 'lock-open', 'magnifying-glass', 'minus',
  'pen', 'phone', 'plus', 'print', 'right-from-bracket', 'shield-halved', 'sitemap', 'star', 'table-columns',
  'trash', 'triangle-exclamation', 'upload', 'user', 'user-group', 'user-plus', 'user-secret', 'xmark', 'youtube',
] as const

/**
 * A union of the literal names, which depends on the list being `as const`: without it this would
 * be plain `string`, and a misspelt name would compile. Adding 'bell' to the list extends the type
 * by itself; removing a name turns each use typed with it into a compile error.
 */
export type IconName = typeof iconNames[number]
