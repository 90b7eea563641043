/** The fields without which nobody finds her. */
export const requiredFields = {
  street_address: 'Street Address',
  city: 'City',
  state: 'State',
  postal_code: 'Postal Code',
  country: 'Country',
} as const

export type RequiredField = keyof typeof requiredFields

/** A message for each field that is still missing. */
export function missingParts(address: Record<RequiredField, string>): Partial<Record<RequiredField, string>> {
  const missing = Object.entries(requiredFields).filter(([field]) => !address[field as RequiredField].trim())
  return Object.fromEntries(missing.map(([field, name]) => [field, `${name} is required`]))
}

/** Each part of a looked-up address goes by the first of these types that it has. */
const kinds = [
  'street_number',
  'route',
  'locality',
  'administrative_area_level_1',
  'postal_code',
  'country',
] as const

/** What the look-up doesn't know is empty. */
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
