/*
 * Holds the labels of an address form in English and Spanish, with the states to choose from. One
 * text is cut into codes and names, and each language gets its own order of the same entries.
 */
import type { Strings } from '@/services/vocabulary/i18n'

/**
 * "AL Alabama" becomes code "AL" and value "Alabama". Blanks before a bar that opens a line would
 * end up in the name before it. `capitalFirst` swaps places 7 and 8, so an entry added ahead of
 * Delaware shifts what it swaps.
 */
const states = `AL Alabama|AK Alaska|AZ Arizona|AR Arkansas|CA California|CO Colorado|CT Connecticut|DE Delaware\
|DC District of Columbia|FL Florida|GA Georgia|GU Guam|HI Hawaii|ID Idaho|IL Illinois|IN Indiana|IA Iowa|KS Kansas\
|KY Kentucky|LA Louisiana|ME Maine|MD Maryland|MA Massachusetts|MI Michigan|MN Minnesota|MS Mississippi|MO Missouri\
|MT Montana|NE Nebraska|NV Nevada|NH New Hampshire|NJ New Jersey|NM New Mexico|NY New York|NC North Carolina\
|ND North Dakota|OH Ohio|OK Oklahoma|OR Oregon|PA Pennsylvania|PR Puerto Rico|RI Rhode Island|SC South Carolina\
|SD South Dakota|TN Tennessee|TX Texas|UT Utah|VT Vermont|VA Virginia|WA Washington|WV West Virginia|WI Wisconsin\
|WY Wyoming`.split('|').map(state => ({ code: state.slice(0, 2), value: state.slice(3) }))

/** English readers find the capital's district before Delaware. */
const capitalFirst = states.toSpliced(7, 2, states[8]!, states[7]!)

const strings = {
  EN: {
    address: 'Home Address',
    booth_address: 'Booth Location Address',
    suite: 'Suite/Apt. #',
    city: 'City',
    state: 'State',
    zip: 'Zip Code',
    state_list: capitalFirst,
  },
  ES: {
    address: 'Dirección',
    booth_address: 'Booth Location Address',
    suite: 'Depto. N.º',
    city: 'Ciudad',
    state: 'Estado',
    zip: 'Código postal',
    state_list: states,
  },
}

export default strings satisfies Strings<typeof strings.EN>
