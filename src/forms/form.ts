import type { InjectionKey } from 'vue'
import { isOlderThan, markEntry } from '@/services/requests/moments'

/** What a form knows of one of its fields. */
export interface FieldRecord {
  readonly name: string
  /** The keys of the rules that it breaks now. */
  readonly errors: string[]
  /** What it tells the user now, if anything. */
  readonly message?: string
  /** The user has changed it. */
  changed: boolean
  /** The user is still at it, so a new error waits until the field is left. */
  typing: boolean
  /** When the user has changed it last. */
  enteredAt: number
}

/** A screen's controller holds it, `form = new FormRecord()`, and `<VelForm :form="vm.form">` fills it. */
export class FormRecord {
  /** One for each control that is shown. */
  readonly controls = new Set<FieldRecord>()
  /** To call before a save. Each ends once what is known under an entry is filled in, after five seconds at most. */
  readonly lookUps = new Set<() => Promise<unknown>>()
  /** When there came to be something to lose; 0 while there is nothing. */
  changedAt = 0
  submitted = false
  /** Set before leaving on purpose: nobody asks about unsaved changes. */
  overrideUnsavedPrompt = false

  /** There is something to lose. Screens set it too, when they change data without any typing. */
  get changed() {
    return this.changedAt > 0
  }

  set changed(isChanged) {
    this.changedAt = isChanged ? markEntry() : 0
  }

  get fields(): Record<string, FieldRecord | undefined> {
    return Object.fromEntries([...this.controls].map(field => [field.name, field]))
  }

  get valid() {
    return [...this.controls].every(field => !field.errors.length)
  }

  /** Shows every error, also those of fields that nobody has touched. */
  invalidate() {
    for (const field of this.controls) Object.assign(field, { changed: true, typing: false })
  }

  /** After a save: leaving asks no question. Only what was entered since it was sent is still unsaved. */
  markSubmitted() {
    this.submitted = false
    if (!isOlderThan(this.changedAt)) this.changed = false
    for (const field of this.controls) {
      if (!isOlderThan(field.enteredAt)) Object.assign(field, { changed: false, typing: false })
    }
  }
}

export const formKey: InjectionKey<FormRecord> = Symbol('form')
