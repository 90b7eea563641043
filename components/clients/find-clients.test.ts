/*
 * Checks the search by name, phone number and e-mail, regardless of case, accents and phone
 * punctuation.
 */
import { expect, test } from 'vitest'
import { findClients } from './find-clients'

const client = { notes: '', blocked: false, phone_number: null, email: null, draft_key: null }
/**
 * The third client has nothing to match, so only a blank search finds her.
 */
const book = [
  { ...client, client_id: 1, full_name: 'Zoë Castellanos', phone_number: '17075550104' },
  { ...client, client_id: 2, full_name: 'Ana', email: 'Casa@example.com' },
  { ...client, client_id: 3, full_name: '' },
]

// Digits must follow one another: 17075550104 contains 707555 but not 555707. "()" isn't blank and
// has no digits, so it finds nobody.
test.each([
  ['  ', [1, 2, 3]],
  [' ZOE ', [1]],
  ['cas', [1, 2]],
  ['5550', [1]],
  ['(707) 555', [1]],
  ['707 555', [1]],
  ['707-555-01', [1]],
  ['+1 707', [1]],
  ['(555) 707', []],
  ['()', []],
])('"%s" finds the clients %j', (typed, ids) => {
  expect(findClients(book, typed, { byEmail: true }).map(({ client_id }) => client_id)).toEqual(ids)
})

test('where she picks a client, e-mail addresses are not searched', () => {
  expect(findClients(book, 'cas').map(({ client_id }) => client_id)).toEqual([1])
})
