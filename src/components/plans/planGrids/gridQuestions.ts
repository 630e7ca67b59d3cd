import { confirm } from '@/platform/dialogs'

/** Asks before a change begins. */
export type Agrees = () => Promise<boolean>

/** Takes a plan out of sight while its deletion is sent. */
export type Hide = <T>(send: () => Promise<T>) => Promise<T>

/** Asks "Are you sure you want to delete this Proceed Plan?" and names it, unless that isn't wanted. */
export const askFirst = (verb: 'Deactivate' | 'Delete', noun: 'Proceed Plan' | 'Recognition Plan', name: string, isAsked = true): Agrees =>
  async () => !isAsked || confirm({
    title: `${verb} ${noun}`,
    text: `Are you sure you want to ${verb.toLowerCase()} this ${noun}?\n${name}`,
    yes: verb,
    no: 'Cancel',
    mustAnswer: true,
  })
