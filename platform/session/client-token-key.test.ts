import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { clientTokenKey } from './client-token-key'

test("Clerk's SDK still keeps its token under this key", () => {
  const sdk = join(import.meta.dirname, '../../node_modules/@clerk/expo/dist')
  const scripts = readdirSync(sdk, { recursive: true, encoding: 'utf8' }).filter(path => path.endsWith('.js'))
  const names = (script: string) => readFileSync(join(sdk, script), 'utf8').includes(`"${clientTokenKey}"`)
  expect(scripts.some(names)).toBe(true)
})
