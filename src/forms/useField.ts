import { computed, getCurrentInstance, inject, onScopeDispose, reactive, useId, watch, type Ref } from 'vue'
import { isAnswer, isOlderThan, markEntry } from '@/services/requests/moments'
import { afterPress } from './afterPress'
import { noteChoice } from './entries'
import { formKey, type FieldRecord } from './form'
import './walkOnEnter'

/** The props that every control takes. */
export interface FieldProps {
  /** The name in the form's record; a repeated row adds its number. */
  name?: string
  label?: string
  /** The label is read aloud but not shown, as in a table whose heading says it. */
  hideLabel?: boolean
  toolTip?: string
  required?: boolean
  disabled?: boolean
  /** Error key to text, in their order: the first that applies shows. */
  messages?: Record<string, string>
  /** Errors show before anybody has changed the field. */
  validateUntouched?: boolean
  /** While true, the field never counts as invalid. */
  validateOff?: boolean
  /** Changes of this field are nothing that could be lost. */
  noDirtyCheck?: boolean
}

/** Gives back what tells the form around a control that there is something to lose. */
export function useMark() {
  const form = inject(formKey, undefined)
  const control = getCurrentInstance()!
  return () => {
    if (form) form.changed = true
    noteChoice(control.proxy!.$el as Element)
  }
}

/** For rows, pictures and choices that buttons change: each change marks the form around them, unless it is an answer's. */
export function useChoice(value: () => unknown) {
  const mark = useMark()
  // At once, or the change would seem younger than the save that follows it.
  watch(value, () => isAnswer() || mark(), { flush: 'sync' })
}

/**
 * Ties a control to its form: registers it, keeps its errors and its marks, and gives what joins label, field and
 * error line. `holdsText` lets the error of a stored text show before anybody has changed it.
 */
export function useField(props: FieldProps, errors: () => string[], holdsText = () => false) {
  const form = inject(formKey, undefined)
  const id = useId()
  const broken = computed(() => (props.validateOff ? [] : errors()))
  const message = computed(() => {
    const shows = props.validateUntouched || field.changed || holdsText()
    return shows && !field.typing && broken.value.length ? textFor(broken.value, props) : undefined
  })
  const field: FieldRecord = reactive({
    changed: false,
    typing: false,
    enteredAt: 0,
    get name() { return props.name ?? id },
    get errors() { return broken.value },
    get message() { return message.value },
  })
  form?.controls.add(field)
  onScopeDispose(() => form?.controls.delete(field))

  return {
    id,
    field,
    /** For the element that takes the input. */
    attrs: computed(() => ({
      id,
      'name': field.name,
      'disabled': props.disabled,
      'aria-required': props.required || undefined,
      'aria-invalid': message.value !== undefined || undefined,
      'aria-describedby': message.value ? `${id}-message` : undefined,
    })),
    /** For the `VelField` around it. */
    frame: computed(() => ({
      id,
      label: props.label,
      hideLabel: props.hideLabel,
      toolTip: props.toolTip,
      required: props.required,
      message: message.value,
    })),
    /** The user has left the field: its error may show now. */
    leave: () => afterPress(() => { field.typing = false }),
    /** To call just before a change by the user is taken; `typing` says that there may be more to come. */
    touch(typing = false) {
      field.typing ||= typing && message.value === undefined
      field.changed = true
      if (form && !props.noDirtyCheck) form.changed = true
      field.enteredAt = markEntry()
    },
  }
}

/** The answer to an older question doesn't replace what the user has entered since, as long as that still `fits`. */
export function keepEntry<Value>(model: Ref<Value>, field: Pick<FieldRecord, 'enteredAt'>, fits: (value: Value) => boolean = () => true) {
  let entry = model.value
  watch(model, (value) => {
    if (isOlderThan(field.enteredAt) && fits(entry)) model.value = entry
    else entry = value
  })
}

export function textFor(broken: string[], { messages = {}, label = '' }: Pick<FieldProps, 'messages' | 'label'>) {
  const key = Object.keys(messages).find(known => broken.includes(known))
  if (key) return messages[key]!
  const name = label.replace(/([\s:*]|\(optional\))+$/i, '')
  if (!name) return ''
  return broken.includes('required') ? `${name} is required` : `Invalid ${name.toLowerCase()}`
}
