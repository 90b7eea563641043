/*
 * Checks that migrating again keeps the data, and that the recorded migrations must match those at
 * hand.
 */
import { expect, test } from 'vitest'
import { migrate } from '@/sandbox/migrate'
import { openDatabase } from './open-database'

test('a second start changes nothing, and a migration that has changed or gone is refused', async () => {
  const db = await openDatabase()
  await db.exec(`insert into api.users values ('user_ana')`)
  await migrate(db)
  expect((await db.query('select user_id from api.users')).rows).toEqual([{ user_id: 'user_ana' }])

  // The record now holds another text than the migration of that name.
  await db.exec(
    `update supabase_migrations.schema_migrations set statements = '{select 1}' where name = 'menu'`,
  )
  await expect(migrate(db)).rejects.toThrow('npm run reset')

  // With this version, the record names a migration that doesn't exist.
  await db.exec(
    `update supabase_migrations.schema_migrations set version = '20200101000000' where name = 'menu'`,
  )
  await expect(migrate(db)).rejects.toThrow('npm run reset')
  await db.close()
}, 60_000)
