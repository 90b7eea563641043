/*
 * Runs takeCard against a mocked reader and checks which steps it shows, how often it charges and
 * how it rejects. The mocks, the list of steps and the isOver flag are shared by the tests and put
 * back before each one, so a test sets up just what differs from a payment that succeeds.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ReaderFailure } from '@/platform/card-reader/types'
import { Ended, type TapToPayStep, takeCard } from './take-card'

/** A card reader whose every step can be made to fail. */
const reader = {
  isConnected: vi.fn(async () => false),
  find: vi.fn(async () => {}),
  connect: vi.fn(async (_: string) => {}),
  look: vi.fn(async (_: string): Promise<'open' | 'read' | 'paid'> => 'open'),
  collect: vi.fn(async () => {}),
  charge: vi.fn(async () => {}),
  cancelFinding: async () => {},
  cancelCollecting: async () => {},
  disconnect: async () => {},
}
const startPayment = vi.fn(async () => 'secret_1')
const fetchLocation = vi.fn(async () => 'new location')
let steps: TapToPayStep[]
let isOver: boolean

beforeEach(() => {
  // The tests count on this restoring the functions given to vi.fn: without look answering 'open'
  // again, no card would be collected.
  vi.resetAllMocks()
  steps = []
  isOver = false
})

const take = () =>
  takeCard({
    reader,
    location: 'location',
    fetchLocation,
    startPayment,
    learn: async () => {},
    show: step => steps.push(step),
    isOver: () => isOver,
    // Resolves at once, so a retry doesn't hold up the test.
    pause: async () => {},
  })

const declined = new Error('Your card was declined.')

test('a card is read and charged', async () => {
  await take()
  expect(steps).toEqual(['discovering', 'connecting', 'collecting', 'charging'])
  expect(reader.charge).toHaveBeenCalledOnce()
})

test('a charge is not repeated when its answer is lost', async () => {
  reader.charge.mockRejectedValueOnce(new Error('No connection'))
  // The second look follows the failed charge. Its 'paid' makes charge return normally, so nothing
  // reaches recover.
  reader.look.mockResolvedValueOnce('open').mockResolvedValueOnce('paid')
  await take()
  expect(reader.charge).toHaveBeenCalledOnce()
  expect(steps).not.toContain('retrying')
})

test('no card is charged again while nobody knows how the last charge ended', async () => {
  reader.charge.mockRejectedValue(new Error('No connection'))
  // Looking fails after the charge and again when the second attempt starts. The outcome stays
  // unclear, and that attempt stops before collect.
  reader.look.mockResolvedValueOnce('open').mockRejectedValue(new Error('No connection'))
  await expect(take()).rejects.toMatchObject({ kind: 'unanswered' })
  expect(reader.charge).toHaveBeenCalledOnce()
  expect(startPayment).toHaveBeenCalledOnce()
})

test('a declined card can be tried once more, for the same payment', async () => {
  // Here look keeps answering 'open' after the charge, so the outcome is known and the decline
  // itself comes out, not 'unanswered'.
  reader.charge.mockRejectedValue(declined)
  await expect(take()).rejects.toBe(declined)
  expect(reader.collect).toHaveBeenCalledTimes(2)
  expect(startPayment).toHaveBeenCalledOnce()
})

test('a lost reader is found again', async () => {
  reader.collect.mockRejectedValueOnce(new ReaderFailure('other', 'The reader is gone.'))
  await take()
  expect(reader.connect).toHaveBeenCalledTimes(2)
  expect(reader.charge).toHaveBeenCalledOnce()
})

test('a location that Stripe no longer knows is replaced once', async () => {
  reader.connect.mockRejectedValueOnce(new ReaderFailure('wrongLocation', 'Invalid location'))
  await take()
  expect(reader.connect.mock.calls).toEqual([['location'], ['new location']])
  expect(steps).not.toContain('retrying')
})

test('nothing is charged if she leaves while the card is being read', async () => {
  reader.collect.mockImplementationOnce(async () => void (isOver = true))
  await expect(take()).rejects.toThrow(Ended)
  expect(reader.charge).not.toHaveBeenCalled()
})

test('if she leaves while the phone gets ready, everything stops there', async () => {
  reader.find.mockImplementationOnce(async () => {
    // The reader's 'cancelled' is not translated while finding. It is isOver, with no charge made,
    // that turns the error into Ended.
    isOver = true
    throw new ReaderFailure('cancelled', 'Canceled')
  })
  await expect(take()).rejects.toThrow(Ended)
  expect(reader.connect).not.toHaveBeenCalled()
})

test('if she leaves during the charge, she still learns how it ended, and there is no second try', async () => {
  reader.charge.mockImplementationOnce(async () => {
    // Once a charge has begun, leaving blocks the retry but no longer hides the error.
    isOver = true
    throw declined
  })
  await expect(take()).rejects.toBe(declined)
  expect(reader.collect).toHaveBeenCalledOnce()
})

test('cancelling on the reader is not a failure', async () => {
  reader.collect.mockRejectedValueOnce(new ReaderFailure('cancelled', 'Canceled'))
  await expect(take()).rejects.toThrow(Ended)
})
