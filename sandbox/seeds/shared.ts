import type { Database } from '@/services/database.types'
import type { ServerClient } from '../data-service'

type Tables = Database['api']['Tables']

/** Whose business is laid out, and the moment around which it is built. */
export type Studio = {
  server: ServerClient
  userId: string
  now: Date
  /** A column that a row leaves out takes its default. */
  insert<Name extends keyof Tables>(table: Name, rows: Tables[Name]['Insert'][]): PromiseLike<unknown>
}

/** Repeats a list endlessly. */
export const nth = <Item>(items: readonly Item[], n: number) => items[n % items.length] as Item

/** The ids that the database gave to rows whose names are known from a table here. */
export const idsByName = <Name extends string, Id>(rows: { name: string | null; id: Id }[]) =>
  Object.fromEntries(rows.map(({ name, id }) => [name, id])) as Record<Name, Id>
