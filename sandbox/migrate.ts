import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'

/** PGlite fits this type, and so does a `pg` client with `exec: sql => client.query(sql)` added to it. */
export type SqlDatabase = {
  /** Runs any number of statements. */
  exec(sql: string): Promise<unknown>
  query<Row>(sql: string, params?: unknown[]): Promise<{ rows: Row[] }>
}

const platform = join(import.meta.dirname, 'platform.sql')
const migrations = join(import.meta.dirname, '../supabase/migrations')

/** Runs all migrations that the database doesn't have yet, and keeps track of them the way the Supabase CLI does. */
export async function migrate(db: SqlDatabase): Promise<void> {
  await db.exec(await readFile(platform, 'utf8'))
  await db.exec(`
    create schema if not exists supabase_migrations;
    create table if not exists supabase_migrations.schema_migrations (version text primary key, statements text[], name text);
  `)
  const { rows } = await db.query<{ version: string; name: string; sql: string }>(
    `select version, name, array_to_string(statements, '') as sql from supabase_migrations.schema_migrations`,
  )
  const applied = new Map(rows.map(row => [row.version, row.sql]))

  const files = (await readdir(migrations)).filter(name => name.endsWith('.sql')).sort()
  const gone = rows.find(row => !files.some(file => file.startsWith(row.version)))
  if (gone) {
    throw new Error(
      `The migration ${gone.version}_${gone.name}.sql was removed after it had been applied: run \`npm run reset\`.`,
    )
  }
  for (const file of files) {
    const sql = await readFile(join(migrations, file), 'utf8')
    const version = file.slice(0, 14)
    const before = applied.get(version)
    if (before === sql) continue
    if (before !== undefined) {
      throw new Error(`The migration ${file} has changed since it was applied: run \`npm run reset\`.`)
    }
    await db.exec('begin')
    try {
      await db.exec(sql)
      await db.query(
        'insert into supabase_migrations.schema_migrations (version, statements, name) values ($1, $2, $3)',
        [version, [sql], file.slice(15, -4)],
      )
      await db.exec('commit')
    } catch (cause) {
      await db.exec('rollback')
      throw new Error(`The migration ${file} failed`, { cause })
    }
  }
}
