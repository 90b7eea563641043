/*
 * Compares the hand-written list of screens with the route files on disk, in both directions.
 */
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { screens } from './screens'

const routes = join(import.meta.dirname, '../routes')

test('every screen behind the sign-in is listed, and every listed screen exists', () => {
  const files = readdirSync(join(routes, 'main'), { recursive: true, encoding: 'utf8' })
  // Layouts aren't screens. An index file takes its folder's address:
  // "dashboard/clients/index.tsx" becomes "/main/dashboard/clients".
  const addresses = files
    .filter(file => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
    .map(file => `/main/${file}`.replace(/(\/index)?\.tsx$/, ''))
  expect([...screens].sort()).toEqual(addresses.sort())
})
