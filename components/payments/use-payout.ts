import { type UseQueryResult, useIsMutating, useMutation, useQuery } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { useEffect, useState } from 'react'
import { payOut } from '@/hooks/data/balance'
import { identityQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { dropEntries, readEntry, writeEntry } from '@/services/backend/device-store'
import type { PayoutMethod, StripeBalance } from '@/services/money/payouts'
import { hasFailed } from '@/utils/failure'
import { type Cents, cents, priceText } from '@/utils/money'
import { playMediumImpact } from '../ui/motion/haptics'
import { getInstantCooldownEnd, getPayoutEligibleBalance } from './balance'
import { describeCooldown, leastPayout, readPayout } from './payout-amounts'

type Typed = {
  method: PayoutMethod
  amount: string
  /** How often the server has refused. After a refusal, the next try is a new request. */
  refusals: number
  /** True when no answer came. The next try repeats the same request, so that no money moves twice. */
  isUnanswered: boolean
}

/** Why the payout failed, or may have failed. Without a message, the screen already shows the reason. */
type Problem = { message?: string; wasRefused?: boolean; isUnanswered?: boolean }

const tooSoon = 'Instant payouts are limited to once every 30 minutes. Please try again shortly.'

export const describeBalanceFailure = (error: Error | null) =>
  hasFailed(error, 'tooManyRequests')
    ? 'We are refreshing your balance. Please try again in a few seconds.'
    : 'Unable to load available balance right now.'

/** The payout form, and everything that happens when she confirms it. */
export function usePayout(balance: StripeBalance, query: UseQueryResult<StripeBalance>) {
  const userId = useUserId()
  const navigation = useNavigation()
  const leave = useLeave()
  const identity = useQuery(identityQuery(userId))
  const [isPromptHidden, setIsPromptHidden] = useState(false)
  const [message, setMessage] = useState<string>()
  const form = useForm<Typed>(
    'payout',
    {
      method: 'standard',
      amount: priceText(cents(Math.max(0, balance.available))),
      refusals: 0,
      isUnanswered: false,
    },
    // The sheet closes with the alert that reports success.
    { onSaved() {} },
  )
  const { method, amount, refusals, isUnanswered } = form.values
  const sum = readPayout(amount)

  const transferable = getPayoutEligibleBalance(balance)
  const payable = method === 'instant' ? balance.instantAvailable : balance.available
  const limit = query.isError ? transferable : cents(Math.max(0, payable))
  const now = useSeconds(getInstantCooldownEnd(balance) !== null)
  const cooldownEnd = method === 'instant' ? getInstantCooldownEnd(balance, now) : null

  async function findObstacle(): Promise<Problem | undefined> {
    const { data = undefined } = identity.data?.verified ? identity : await identity.refetch()
    if (!data) return { message: 'Unable to check your identity right now. Please try again.' }
    if (!data.verified) {
      setIsPromptHidden(false)
      return {}
    }
    if (method === 'standard') return undefined
    const { data: latest, isError, error } = await query.refetch()
    if (isError || !latest) return { message: describeBalanceFailure(error) }
    return getInstantCooldownEnd(latest) ? { message: tooSoon } : undefined
  }

  async function send(newId: string): Promise<Problem | undefined> {
    const requestId = await noteRequest({ id: newId, method, sum, at: Date.now() })
    const failed = `Failed to process ${method} payout. Please try again.`
    try {
      const reply = await payOut(userId, method, sum, requestId)
      await forgetRequest()
      if (!reply.success) return { message: reply.message || failed, wasRefused: true }
    } catch (error) {
      if (hasFailed(error, 'unanswered')) return { isUnanswered: true }
      await forgetRequest()
      return { message: (error as Error).message || failed, wasRefused: true }
    }
    const [title, time] =
      method === 'instant' ? ['Instant', 'approximately 30 minutes'] : ['Standard', '2-4 business days']
    showAlert(`${title} Payout Initiated`, `Your funds will arrive in ${time}.`, [
      { text: 'OK', onPress: leave },
    ])
  }

  const mutationKey = payoutKey(userId)
  const { mutateAsync } = useMutation({
    mutationKey,
    mutationFn: async (requestId: string) =>
      (isUnanswered ? undefined : await findObstacle()) ?? (await send(requestId)),
  })
  /** Also true for a payout she confirmed in a sheet that she has closed since. */
  const isSending = useIsMutating({ mutationKey }) > 0

  async function confirm() {
    playMediumImpact()
    setMessage(undefined)
    // Keeps the amount that she confirmed, even if her balance changes now.
    form.change({ method, amount })
    const end: { problem?: Problem } = {}
    await form.submit(async draftKey => {
      end.problem = await mutateAsync(`${draftKey}_${refusals}`)
      return end.problem ? 'failed' : 'saved'
    })
    if (!end.problem) return
    const { message, wasRefused = false, isUnanswered: isLost = false } = end.problem
    form.change({ refusals: refusals + Number(wasRefused), isUnanswered: isLost })
    setMessage(message)
    const told = isLost ? lostAnswer : message
    if (told && !navigation.isFocused()) showAlert('Transfer Funds', told)
  }

  return {
    form,
    transferable,
    limit,
    message: isUnanswered
      ? lostAnswer
      : cooldownEnd
        ? describeCooldown(cooldownEnd.getTime() - now.getTime())
        : (message ?? (query.isError ? describeBalanceFailure(query.error) : undefined)),
    canConfirm: isUnanswered || (sum >= leastPayout && sum <= limit && !cooldownEnd),
    isSending,
    isUnanswered,
    /** Asks her to verify her identity. Until then she can't send money. */
    isPromptShown: identity.data?.verified === false && !isPromptHidden,
    hidePrompt: () => setIsPromptHidden(true),
    change(part: Partial<Pick<Typed, 'method' | 'amount'>>) {
      setMessage(undefined)
      // Once she has changed either of them, a new balance no longer changes the amount.
      form.change({ method, amount, ...part })
    },
    confirm,
    cancel() {
      void forgetRequest()
      form.cancel()
    },
  }
}

/** The mutation key of payouts, which tells whether one is being sent. */
export const payoutKey = (userId: string) => ['payout', userId]

type Request = { id: string; method: PayoutMethod; sum: Cents; at: number }

const requestEntry = 'payoutRequest'
const hourMs = 3_600_000

/**
 * Stores the id of a payout on the phone until it is answered, since the app may be closed meanwhile. If she asks for
 * the same payout again within an hour, it keeps that id, so that no money moves twice.
 */
async function noteRequest(request: Request): Promise<string> {
  const held = (await readEntry(requestEntry)) as Request | null | undefined
  const isSame = held?.method === request.method && held.sum === request.sum && request.at - held.at < hourMs
  if (isSame) return held.id
  await writeEntry(requestEntry, request)
  return request.id
}

const forgetRequest = () => dropEntries([requestEntry])

const lostAnswer = 'We could not confirm this transfer. Check your balance before you try again.'

/** The current time, updated every second while `isWatched` is true. */
function useSeconds(isWatched: boolean): Date {
  const [now, setNow] = useState(() => new Date())
  useEffect(() => {
    if (!isWatched) return
    const timer = setInterval(() => setNow(new Date()), 1_000)
    return () => clearInterval(timer)
  }, [isWatched])
  return now
}
