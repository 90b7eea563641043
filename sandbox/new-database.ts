import { cpSync, existsSync } from 'node:fs'
import { readdir, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import { btree_gist } from '@electric-sql/pglite/contrib/btree_gist'
import { hashFiles } from './hash-files'
import { migrate } from './migrate'
import { writeWhole } from './write-whole'

const root = join(import.meta.dirname, '..')
const originals = join(root, 'node_modules/.cache/database')
const dayMs = 86_400_000

/** Everything that the content of an original depends on. */
const sources = [
  'supabase/migrations',
  'sandbox/platform.sql',
  'sandbox/migrate.ts',
  'sandbox/new-database.ts',
  'node_modules/@electric-sql/pglite/package.json',
]

/**
 * Puts an empty, migrated database into a new folder. Creating one takes seconds and copying one a moment, so the
 * first is kept as the original for all others, until one of the sources changes.
 */
export async function layDatabase(folder: string): Promise<void> {
  const original = join(originals, hashFiles(sources.map(path => join(root, path))))
  if (!existsSync(original)) {
    await writeWhole(original, migrateInto)
    await removeOldOriginals()
  }
  // With over a thousand small files, an asynchronous copy would take ten times as long.
  await writeWhole(folder, unfinished => cpSync(original, unfinished, { recursive: true }))
}

async function migrateInto(folder: string): Promise<void> {
  const db = await PGlite.create({ dataDir: folder, extensions: { btree_gist } })
  try {
    await migrate(db)
  } finally {
    await db.close()
  }
}

async function removeOldOriginals(): Promise<void> {
  for (const name of await readdir(originals)) {
    const folder = join(originals, name)
    // A folder that another process was still writing may be gone by now.
    const found = await stat(folder).catch(() => null)
    if (found && Date.now() - found.mtimeMs > dayMs) await rm(folder, { recursive: true, force: true })
  }
}
