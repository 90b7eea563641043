/*
 * Opens the data service on a temporary folder and checks that refused statements do no lasting
 * harm and that remains of uploads are cleared away. The tests share one service, so each refusal
 * has to leave it usable for the next test.
 */
import { randomUUID } from 'node:crypto'
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type DataService, openDataService } from './data-service'
import { loadKeys } from './keys'

const folder = mkdtempSync(join(tmpdir(), 'data-'))
const files = join(folder, 'files')
let data: DataService

beforeAll(async () => {
  mkdirSync(files)
  // The first name has the encoded slash of a whole file, the second is bare like that of an
  // unfinished upload. Both must exist before the service opens, because opening it does the
  // clearing.
  for (const name of ['avatars%2F1.png', randomUUID()]) writeFileSync(join(files, name), '')
  data = await openDataService(folder, loadKeys(folder))
})
afterAll(async () => {
  await data.close()
  rmSync(folder, { recursive: true })
})

test('a refused statement leaves the stack of the database as it was', async () => {
  const { ___stack_pointer: pointer } = data.sql['mod'] as unknown as { ___stack_pointer: WebAssembly.Global }
  const before = pointer.value
  await expect(data.sql.query('select $1::timestamptz', ['x'])).rejects.toThrow()
  expect(pointer.value).toBe(before)
})

test('a statement with too many values is refused, and the next one is answered', async () => {
  const values = Array.from({ length: 32_768 }, (_, at) => at)
  // One value over the limit: the last placeholder is $32768.
  const places = values.map(at => `$${at + 1}::int`).join()
  await expect(data.sql.query(`select num_nulls(${places})`, values)).rejects.toThrow('at most 32,767 values')
  expect((await data.sql.query('select 1 as one')).rows).toEqual([{ one: 1 }])
})

test('what a kill has left of an upload is gone after the next start', () => {
  expect(readdirSync(files)).toEqual(['avatars%2F1.png'])
})
