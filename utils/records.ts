export type UnknownRecord = Record<string, unknown>

/** True for an object that is neither null nor a list. */
export const isRecord = (value: unknown): value is UnknownRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Check an id with this before a query: the database fails when it compares a UUID with any other text. */
export const isUuid = (value: unknown): value is string =>
  typeof value === 'string' && /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(value)

/** Whether a record has all fields of the example, each of the same type. */
export const isLike = <Example extends object>(example: Example, value: unknown): value is Example =>
  isRecord(value) &&
  Object.entries(example).every(
    ([name, field]) =>
      typeof value[name] === typeof field && Array.isArray(value[name]) === Array.isArray(field),
  )

/** Reads JSON that was stored or sent, and may be anything; undefined if it can't be read. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return text ? JSON.parse(text) : undefined
  } catch {
    return undefined
  }
}

/**
 * The fields that differ from those of a record. Lists and objects are equal if their contents are. Fields that only make
 * sense together, such as an amount and its unit, come along if one of their group differs. Otherwise a change made on
 * another phone could turn $90 into 90 %.
 */
export function changedFields<Fields extends object>(
  fields: Fields,
  record: Fields,
  groups: readonly (readonly (keyof Fields)[])[] = [],
): Partial<Fields> {
  const isChanged = (name: keyof Fields) => JSON.stringify(fields[name]) !== JSON.stringify(record[name])
  const names = (Object.keys(fields) as (keyof Fields)[]).filter(
    name => isChanged(name) || groups.some(group => group.includes(name) && group.some(isChanged)),
  )
  return Object.fromEntries(names.map(name => [name, fields[name]])) as Partial<Fields>
}
