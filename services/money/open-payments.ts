import { paymentSheet } from '@/platform/card-payments'
import { secureStore } from '@/platform/secure-store'
import { Failure } from '@/utils/failure'
import type { Cents } from '@/utils/money'
import { parseJson } from '@/utils/records'
import { logAppError } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { fetchStripeBalance, type PayoutMethod } from './payouts'

/** Money that was about to move. The phone remembers it until it is known what became of it. */
export type OpenPayment = {
  /** A client's payment by card, texts that she buys, or a transfer to her bank. */
  kind: 'payment' | 'texts' | PayoutMethod
  /** The secret of a card payment, or the request id of a transfer. */
  id: string
  amount: Cents
  /** When it began, in milliseconds. */
  at: number
}

/** A payment that is still open after this time is forgotten. */
const dayMs = 86_400_000

let last: Promise<unknown> = Promise.resolve()

/**
 * Changes what is remembered, and returns it. One change runs after the other, so that none is lost. It never fails:
 * with a broken store she can still take money.
 */
function change(userId: string, update: (open: OpenPayment[]) => OpenPayment[]): Promise<OpenPayment[]> {
  const changed = last.then(async () => {
    const key = `openPayments_${userId}`
    try {
      const stored = (parseJson(await secureStore.get(key)) ?? []) as OpenPayment[]
      const open = update(stored)
      if (open !== stored) await secureStore.set(key, JSON.stringify(open))
      return open
    } catch (error) {
      void logAppError(error, 'change', 'openPayments', userId)
      return []
    }
  })
  last = changed
  return changed
}

const readOpen = (userId: string) => change(userId, open => open)

/** Call this before the money can move. */
export async function rememberPayment(userId: string, payment: Omit<OpenPayment, 'at'>): Promise<void> {
  await change(userId, open => [...open, { ...payment, at: Date.now() }])
}

/** Call this once it is known how they ended, and she knows it too. */
export async function forgetPayments(userId: string, ...ended: Pick<OpenPayment, 'id'>[]): Promise<void> {
  await change(userId, open => open.filter(({ id }) => ended.every(one => one.id !== id)))
}

/** The request id of a transfer like this one, if it is still unknown whether that moved any money. */
export async function findOpenPayout(
  userId: string,
  method: PayoutMethod,
  amount: Cents,
): Promise<string | undefined> {
  const open = await readOpen(userId)
  return open.find(one => one.kind === method && one.amount === amount)?.id
}

const isByCard = ({ kind }: OpenPayment) => kind === 'payment' || kind === 'texts'

async function look(userId: string, payment: OpenPayment) {
  if (isByCard(payment)) return paymentSheet.look(payment.id)
  const { pendingPayouts } = await fetchStripeBalance(userId)
  return pendingPayouts.some(({ requestId }) => requestId === payment.id) ? 'paid' : 'open'
}

/**
 * Asks what became of the open payments, and returns those that went through. Forgets those that never will. Fails if
 * it can't find out about a card payment, and then nothing else may be charged or sent. A transfer whose end is unclear
 * only stops another transfer.
 */
export const findPaid = (userId: string, next?: 'charged' | 'sent'): Promise<OpenPayment[]> =>
  operationsOf('openPayments')('findPaid', { userId }, async () => {
    const open = await readOpen(userId)
    const lookOrSkip = (one: OpenPayment) => {
      const state = look(userId, one)
      return isByCard(one) || next === 'sent' ? state : state.catch(() => 'unclear' as const)
    }
    const states = await Promise.all(open.map(lookOrSkip)).catch(cause => {
      const message =
        'We still don’t know whether your last payment went through, so nothing new was started. Please check your connection.'
      throw new Failure('unanswered', { message, cause })
    })
    const over = open.filter(
      ({ at }, index) => states[index] === 'void' || (states[index] === 'open' && Date.now() - at > dayMs),
    )
    if (over.length) await forgetPayments(userId, ...over)
    return open.filter((_, index) => states[index] === 'paid')
  })
