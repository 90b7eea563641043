/*
 * Checks that adding or importing clients for one user stays silent, on success and on failure,
 * once another user is signed in: the session reports ben, while both calls are made for ana.
 */
import { expect, test, vi } from 'vitest'
import { addToBook, importIntoBook } from './clients'

/**
 * Hoisted because vitest moves the mock factories above the imports, where an ordinary constant
 * wouldn't exist yet.
 */
const addClient = vi.hoisted(() => vi.fn<() => Promise<unknown>>())

vi.mock('@/platform/alert', () => ({}))
vi.mock('@/platform/session', () => ({ currentUserId: () => 'ben' }))
vi.mock('@/services/clients/clients', () => ({ addClient }))
vi.mock('@/services/clients/import', () => ({ importContacts: addClient }))
vi.mock('./inbox', () => ({}))
vi.mock('./user', () => ({}))

test.each([
  ['was added', async () => ({ client_id: 1 })],
  ['could not be added', () => Promise.reject(new Error('Busy'))],
])('a colleague who has signed in meanwhile does not read that a client %s', async (_, end) => {
  addClient.mockImplementation(end)
  const told = vi.fn<() => void>()
  // One spy takes both outcomes, so the promise has to stay pending to pass.
  addToBook('ana', { full_name: 'Mia', phone: '', email: '', notes: '' }, 'key').then(told, told)
  importIntoBook('ana', [], { signal: new AbortController().signal, onProgress() {} }).then(told, told)
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(told).not.toHaveBeenCalled()
})
