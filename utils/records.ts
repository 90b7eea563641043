export type UnknownRecord = Record<string, unknown>

/** True for an object that is neither null nor a list. */
export const isRecord = (value: unknown): value is UnknownRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The database refuses to compare its ids with anything else. */
export const isUuid = (value: unknown): value is string =>
  typeof value === 'string' && /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(value)

/** Whether a record has all fields of the example, each of the same type. */
export const isLike = <Example extends object>(example: Example, value: unknown): value is Example =>
  isRecord(value) &&
  Object.entries(example).every(
    ([name, field]) =>
      typeof value[name] === typeof field && Array.isArray(value[name]) === Array.isArray(field),
  )

/** Stored and sent JSON may be anything: undefined when it can't be read. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return text ? JSON.parse(text) : undefined
  } catch {
    return undefined
  }
}

/** The fields that differ from those of a record. Lists and records are alike when they hold the same. */
export const changedFields = <Fields extends object>(fields: Fields, record: Fields): Partial<Fields> =>
  Object.fromEntries(
    Object.entries(fields).filter(
      ([name, value]) => JSON.stringify(value) !== JSON.stringify(record[name as keyof Fields]),
    ),
  ) as Partial<Fields>
