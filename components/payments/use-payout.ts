import { type UseQueryResult, useIsMutating, useMutation, useQuery } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { useEffect, useState } from 'react'
import { payOut } from '@/hooks/data/balance'
import { tellOfPaid } from '@/hooks/data/open-payments'
import { identityQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { PayoutMethod, StripeBalance } from '@/services/money/payouts'
import { hasFailed } from '@/utils/failure'
import { cents, priceText } from '@/utils/money'
import { playMediumImpact } from '../ui/motion/haptics'
import { getInstantCooldownEnd, getPayoutEligibleBalance } from './balance'
import { describeCooldown, leastPayout, noAmount, readPayout } from './payout-amounts'

type Typed = {
  method: PayoutMethod
  amount: string
  /** True when no answer came. Then she can only try the same transfer again, which moves no money twice. */
  isUnanswered: boolean
}

/** Why the payout failed, or may have failed. Without a message, the screen already shows the reason. */
type Problem = { message?: string; isUnanswered?: boolean }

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
      isUnanswered: false,
    },
    // The sheet closes with the alert that reports success.
    { onSaved() {} },
  )
  const { method, amount, isUnanswered } = form.values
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

  async function send(): Promise<Problem | undefined> {
    if (sum === undefined) return { message: noAmount }
    const failed = `Failed to process ${method} payout. Please try again.`
    try {
      if (await tellOfPaid(userId, 'sent')) {
        leave()
        return undefined
      }
      const reply = await payOut(userId, method, sum)
      if (!reply.success) return { message: reply.message || failed }
    } catch (error) {
      if (hasFailed(error, 'unanswered')) return { isUnanswered: true }
      return { message: (error as Error).message || failed }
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
    mutationFn: async () => (isUnanswered ? undefined : await findObstacle()) ?? (await send()),
  })
  /** Also true for a payout she confirmed in a sheet that she has closed since. */
  const isSending = useIsMutating({ mutationKey }) > 0

  async function confirm() {
    playMediumImpact()
    setMessage(undefined)
    // Keeps the amount that she confirmed, even if her balance changes now.
    form.change({ method, amount })
    const end: { problem?: Problem } = {}
    await form.submit(async () => {
      end.problem = await mutateAsync()
      return end.problem ? 'failed' : 'saved'
    })
    if (!end.problem) return
    const { message, isUnanswered: isLost = false } = end.problem
    form.change({ isUnanswered: isLost })
    setMessage(message)
    const told = isLost ? lostAnswer : message
    if (told && !navigation.isFocused()) showAlert('Transfer Funds', told)
  }

  function describeProblem(): string | undefined {
    if (isUnanswered) return lostAnswer
    if (cooldownEnd) return describeCooldown(cooldownEnd.getTime() - now.getTime())
    return message ?? (query.isError ? describeBalanceFailure(query.error) : undefined)
  }

  return {
    form,
    transferable,
    limit,
    message: describeProblem(),
    canConfirm: isUnanswered || (sum !== undefined && sum >= leastPayout && sum <= limit && !cooldownEnd),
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
  }
}

/** The mutation key of payouts, which tells whether one is being sent. */
export const payoutKey = (userId: string) => ['payout', userId]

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
