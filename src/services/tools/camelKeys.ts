type Camel<Key> = Key extends `${infer Head}_${infer Tail}` ? `${Head}${Capitalize<Camel<Tail>>}` : Key
export type CamelKeys<T> = { [Key in keyof T as Camel<Key>]: T[Key] }

/** order_number → orderNumber; an underscore before anything but a small letter stays. */
export const camelCase = (key: string) => key.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase())

/** The same record with its own keys in camel case; an absent one stays absent. */
export function camelKeys<T extends object>(record: T): CamelKeys<T>
export function camelKeys<T extends object>(record: T | undefined): CamelKeys<T> | undefined
export function camelKeys(record?: object) {
  return record && Object.fromEntries(Object.entries(record).map(([key, value]) => [camelCase(key), value]))
}
