import { computed, inject, onScopeDispose, reactive, useId } from 'vue'
import { formKey, type FieldRecord } from './form'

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
  validateUntouched?: boolean
  /** While true, the field never counts as invalid. */
  validateOff?: boolean
  /** Changes of this field are nothing that could be lost. */
  noDirtyCheck?: boolean
}

/**
 * Ties a control to its form: registers it, keeps its errors and its changed mark, and gives what joins label,
 * field and error line. `holdsText` lets the error of a stored text show before anybody has changed it.
 */
export function useField(props: FieldProps, errors: () => string[], holdsText = () => false) {
  const form = inject(formKey, undefined)
  const id = useId()
  const broken = computed(() => (props.validateOff ? [] : errors()))
  const record: FieldRecord = reactive({
    changed: false,
    typing: false,
    get name() { return props.name ?? id },
    get errors() { return broken.value },
  })
  form?.controls.push(record)
  onScopeDispose(() => form?.controls.splice(form.controls.indexOf(record), 1))

  const error = computed(() => {
    const shows = !record.typing && (props.validateUntouched || record.changed || holdsText())
    return shows && broken.value.length ? textFor(broken.value, props) : undefined
  })

  return reactive({
    id,
    error,
    /** Goes on the element that takes the input. */
    attrs: computed(() => ({
      id,
      'name': record.name,
      'disabled': props.disabled,
      'aria-required': props.required || undefined,
      'aria-invalid': error.value !== undefined || undefined,
      'aria-describedby': error.value ? `${id}-error` : undefined,
    })),
    /** The user has changed the value; `typing` tells that there may be more to come. */
    change(typing = false) {
      if (typing && error.value === undefined) record.typing = true
      record.changed = true
      if (form && !props.noDirtyCheck) form.changed = true
    },
    leave() { record.typing = false },
  })
}

function textFor(broken: string[], { messages = {}, label }: FieldProps) {
  const key = Object.keys(messages).find(known => broken.includes(known))
  if (key) return messages[key]!
  if (!label) return ''
  return broken.includes('required') ? `${label} is required` : `Invalid ${label.toLowerCase()}`
}
