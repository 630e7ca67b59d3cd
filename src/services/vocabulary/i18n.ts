import common from './commonStrings'

type Common = typeof common.EN

const languages = ['EN', 'ES'] as const
type Language = typeof languages[number]

/** A feature's texts: always English, other languages where there are any. */
export type Strings<T> = { EN: T } & Partial<Record<Language, Partial<T>>>

let lang: Language = 'EN'

export const i18n = {
  get lang(): string {
    return lang
  },
  set lang(code: string) {
    lang = languages.find(known => known === code.toUpperCase()) ?? 'EN'
  },

  /** The texts of the current language, with the common ones as `common`. It is the table's own record. */
  getResource<T extends object>(table: Strings<T> = { EN: {} as T }): T & { common: Common } {
    return Object.assign((table[lang] ?? table.EN) as T, { common: common.EN })
  },

  /** Fills placeholders such as "@p0", each at every place, and never looks into a value it has put in. */
  format(text: string, values: Record<string, unknown> | null): string {
    const names = Object.keys(values ?? {}).filter(Boolean)
    if (!text || !names.length) return text
    const anyName = new RegExp(names.map(name => name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')).join('|'), 'g')
    return text.replace(anyName, name => String(values![name]))
  },
}
