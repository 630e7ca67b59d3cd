import commonStrings from '@/services/vocabulary/commonStrings'

const { email, phone, fax } = commonStrings.EN.errors

/** The fields about a person that several screens have, to be spread on a `VelInput`. */
export const personFields = {
  email: { name: 'email', kind: 'mail', messages: { required: email.required, pattern: email.format } },
  phone: { name: 'phone', kind: 'phone', messages: { required: phone.required, pattern: phone.format } },
  fax: { name: 'fax', kind: 'phone', autocomplete: 'fax tel', messages: { pattern: fax.format } },
  mobile: { name: 'mobile', kind: 'phone', autocomplete: 'mobile tel', messages: { pattern: 'Invalid Mobile number' } },
} as const
