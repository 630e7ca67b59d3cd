export interface AddressRecord {
  street?: string | null
  suite?: string | null
  city?: string | null
  state?: string | null
  zip?: string | null
}

/** An address in one line. */
export function velAddressFormatter(address: AddressRecord | null | undefined): string {
  const { street, suite, city, state, zip } = address ?? {}
  const line = [[street, suite].filter(Boolean).join(' '), city, state, zip].filter(Boolean).join(', ')
  return line || '(unavailable)'
}

/** Where cookies are delivered, with state and zip as on a letter: "12 Elm St, Fernhill, OR 97000". */
export function stationAddress(address: AddressRecord | null | undefined): string {
  const region = [address?.state, address?.zip].filter(Boolean).join(' ')
  return velAddressFormatter({ ...address, state: region, zip: '' })
}
