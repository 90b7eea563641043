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

const sentFields = new WeakMap<object, ReadonlySet<string>>()

/**
 * The fields that an edit has to save: what differs from the phone's copy of the entry, and what any earlier try on that
 * copy has sent, since it may be stored although the answer was lost. `shownAs` has the fields that the form shows in
 * another way than the copy. For `groups` see `changedFields`.
 */
export function fieldsToSave<Fields extends object>(
  copy: { [Name in keyof Fields]?: unknown },
  fields: Fields,
  shownAs: Partial<NoInfer<Fields>> = {},
  groups: readonly (readonly (keyof NoInfer<Fields>)[])[] = [],
): Partial<Fields> {
  const changes = changedFields(fields, { ...copy, ...shownAs } as Fields, groups)
  const sent = new Set([...(sentFields.get(copy) ?? []), ...Object.keys(changes)])
  sentFields.set(copy, sent)
  return Object.fromEntries(Object.entries(fields).filter(([name]) => sent.has(name))) as Partial<Fields>
}
