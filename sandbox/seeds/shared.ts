import type { Database } from '@/services/database.types'
import type { ServerClient } from '../data-service'

type Tables = Database['api']['Tables']

/** The professional whose business is set up, and the moment around which it is built. */
export type Studio = {
  server: ServerClient
  userId: string
  now: Date
  /** Columns that a row leaves out get their default. */
  insert<Name extends keyof Tables>(table: Name, rows: Tables[Name]['Insert'][]): PromiseLike<unknown>
}

/** The nth item of a list that repeats endlessly. */
export const nth = <Item>(items: readonly Item[], n: number) => items[n % items.length] as Item

/** The ids that the database gave to rows, by the names of these rows. */
export const idsByName = <Name extends string, Id>(rows: { name: string | null; id: Id }[]) =>
  Object.fromEntries(rows.map(({ name, id }) => [name, id])) as Record<Name, Id>
