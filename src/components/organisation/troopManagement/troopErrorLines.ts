/*
 * Holds the texts for a troop form's errors, by field name and then by what is wrong: `required`
 * or `invalid`. The alternate contact's fields have no `required` text, while the primary
 * contact's names and address do. `numbersOf` makes the entries for zip and phones, which are
 * spread into the table once for each contact.
 */
import { sampleAddress, type ErrorLines } from '../errorLines'

const wrongName = (who: string, part: string) => `${who} Contact ${part} Name contains invalid characters.`
const wrongAddress = `Email Address is invalid. The expected format is: ${sampleAddress}`

/** Both contacts have these fields, so each line says whose it means. */
const numbersOf = (who: string): ErrorLines => Object.fromEntries(
  Object.entries({ zip: 'Zip', work: 'Phone', fax: 'Fax', mobile: 'Mobile' })
    .map(([key, label]) => [`${who.toLowerCase()}Contact.${key}`, { invalid: `${who} Contact ${label} is invalid.` }]),
)

/**
 * The dotted keys are the names of the inputs: `numbersOf('Alternate')` gives
 * 'alternateContact.work' the text 'Alternate Contact Phone is invalid.'
 */
export const troopErrorLines: ErrorLines = {
  troopNumber: { required: 'Troop Number is required.', invalid: 'Troop Number is invalid.' },
  troopLevel: { required: 'Troop Level is required' },
  serviceUnit: { required: 'Service Unit is required.' },
  proceedPlan: { required: 'Proceed Plan is required.' },
  primaryContactFirstName: { required: 'Primary Contact First Name is required.', invalid: wrongName('Primary', 'First') },
  primaryContactLastName: { required: 'Primary Contact Last Name is required.', invalid: wrongName('Primary', 'Last') },
  primaryContactEmail: { required: 'Primary Contact Email is required.', invalid: wrongAddress },
  ...numbersOf('Primary'),
  EstGirlSelling: { invalid: 'Expected Number of Girls Selling takes digits only.' },
  alternateContactFirstName: { invalid: wrongName('Alternate', 'First') },
  alternateContactLastName: { invalid: wrongName('Alternate', 'Last') },
  alternateContactEmail: { invalid: `Alternate Contact ${wrongAddress}` },
  ...numbersOf('Alternate'),
}
