/** A record's id: a number in most answers, a text in an address or a form. */
export type Id = number | string
