import type { FormRecord } from '@/forms/form'

/** By a field's name: what is said when it is empty, and when it holds something wrong. */
export type ErrorLines = Record<string, { required?: string, invalid?: string }>

export const sampleAddress = 'name@example.com'

/** One line for each field that fails its check: those of the table in its order, then the others in their own words. */
export function errorLinesOf(form: FormRecord, lines: ErrorLines) {
  const names = Object.keys(lines)
  const placeOf = ({ name }: { name: string }) => (names.includes(name) ? names.indexOf(name) : names.length)
  return [...form.controls]
    .filter(field => field.errors.length)
    .sort((a, b) => placeOf(a) - placeOf(b))
    .flatMap(({ name, errors, message }) => {
      const line = errors.includes('required') ? lines[name]?.required : lines[name]?.invalid
      return line ?? message ?? []
    })
}

/** The lines for the fields of a `BvContact`, whose owner is called "Contact" or "Parent's". */
export const contactLines = (owner: string, email = 'Email'): ErrorLines => ({
  firstName: { required: `${owner} First Name is required.`, invalid: `${owner} First Name contains invalid characters.` },
  lastName: { required: `${owner} Last Name is required.`, invalid: `${owner} Last Name  contains invalid characters.` },
  email: { invalid: `${owner} ${email} is invalid. A valid email address must have the format: ${sampleAddress}` },
  zip: { invalid: 'Zip is not valid.' },
  mobile: { invalid: `${owner} Mobile requires 10 digits.` },
  work: { invalid: `${owner} Phone requires 10 digits.` },
  fax: { invalid: `${owner} Fax requires 10 digits.` },
})
