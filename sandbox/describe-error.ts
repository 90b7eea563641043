import { inspect } from 'node:util'
import { protocol } from '@electric-sql/pglite'

const { DatabaseError } = protocol.messages

/** PGlite adds the statement and its parameters. */
type StatementError = InstanceType<typeof DatabaseError> & { query?: string }

function placeOf({ code, query, column, constraint, where }: StatementError): string {
  const target = query?.match(/\b(api|sandbox|storage)"?\."?\w+/)?.[0].replaceAll('"', '')
  const line = where?.match(/function \S+ line \d+/)?.[0]
  return [code, target, column, constraint, line].filter(Boolean).join(', ')
}

/** What went wrong and where, without anything that somebody has entered. */
export function describeError(error: Error): string {
  const isOfDatabase = error instanceof DatabaseError
  // Messages may quote the value that caused the error. In PostgreSQL only those of class 22 do; the others quote
  // names of tables and columns.
  const quotesValue = !isOfDatabase || error.code?.startsWith('22')
  const message = `${error.name}: ${quotesValue ? error.message.replace(/".*"/s, '"…"') : error.message}`
  return isOfDatabase
    ? `${message} (${placeOf(error)})`
    : message + (error.stack?.match(/(\n {4}at .*)+$/)?.[0] ?? '')
}

/** Makes an error print this description, whoever prints it. */
export const withDescription = <E extends object>(error: E): E =>
  Object.assign(error, {
    [inspect.custom](this: Error) {
      return describeError(this)
    },
  })

withDescription(DatabaseError.prototype)
