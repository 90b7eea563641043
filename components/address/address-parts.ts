/** Required, because clients couldn't find her without them. */
const requiredFields = {
  street_address: 'Street Address',
  city: 'City',
  state: 'State',
  postal_code: 'Postal Code',
  country: 'Country',
} as const

type RequiredField = keyof typeof requiredFields

/** A message for each field that is still missing. */
export function missingParts(address: Record<RequiredField, string>): Partial<Record<RequiredField, string>> {
  const missing = Object.entries(requiredFields).filter(([field]) => !address[field as RequiredField].trim())
  return Object.fromEntries(missing.map(([field, name]) => [field, `${name} is required`]))
}

/** A part of a looked-up address can have several types. The first match in this list decides which part it is. */
const kinds = [
  'street_number',
  'route',
  'locality',
  'administrative_area_level_1',
  'postal_code',
  'country',
] as const

/** Parts that the look-up didn't find stay empty. */
export function toAddress(parts: { types: string[]; long_name: string }[]): Record<RequiredField, string> {
  const found = new Map(
    parts.map(({ types, long_name }) => [kinds.find(kind => types.includes(kind)), long_name]),
  )
  const read = (kind: (typeof kinds)[number]) => found.get(kind) ?? ''
  return {
    street_address: `${read('street_number')} ${read('route')}`.trim(),
    city: read('locality'),
    state: read('administrative_area_level_1'),
    postal_code: read('postal_code'),
    country: read('country'),
  }
}
