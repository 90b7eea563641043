import { useMutation, useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { router, useIsFocused, useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { showToast } from '@/actions/toast'
import { policiesQuery } from '@/hooks/data/booking-rules'
import { useInboxAppointment } from '@/hooks/data/inbox'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { InboxAppointment } from '@/services/appointments/inbox'
import {
  confirmAppointment,
  processAppointmentConfirmation,
} from '@/services/appointments/request-confirmation'
import { rejectRequest } from '@/services/appointments/request-rejection'
import { eventEmitter } from '@/services/backend/events'
import { hasFailed } from '@/utils/failure'
import { calculateFeeAmount, calculateServicePrice } from '@/utils/fees'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { whyNot } from '@/utils/refusal'
import { termsOf } from '../appointments/action/terms'
import { getBucket, startOf } from './status'
import { describeLink, type SentLink, timeTaken, titleOf, whyNotConfirmed } from './words'

const inbox = '/main/dashboard/appointments'

/** The screens that show this request, or count or list it, hear that it is none any more. */
function tellOthers(id: string): void {
  eventEmitter.emit('refreshAppointments')
  eventEmitter.emit('refreshAppointmentRequests')
  eventEmitter.emit('appointmentRequestResolved', { id })
}

const isRequest = (appointment: InboxAppointment) => getBucket(appointment, new Date()) === 'pending'

const isPaid = ({ paid, deposit }: InboxAppointment) => paid || deposit?.paid === true

const describePaidDeposit = (amount: Cents | null) =>
  `The client has paid a deposit${amount ? ` of ${formatMoney(amount)}` : ''}.`

type Choice = { request: InboxAppointment; withDeposit: boolean; amount: Cents }

/** Her answer to a request: only the row that was just read counts, whatever the screen was opened with. */
export function useAnswer(id: string) {
  const userId = useUserId()
  const navigation = useNavigation()
  const isFocused = useIsFocused()
  const leave = useLeave(inbox)
  const { data, isPlaceholderData, error, refetch } = useInboxAppointment(id)
  const { refetch: readPolicies, isFetching: isReadingPolicies } = useQuery({
    ...policiesQuery(userId),
    enabled: false,
  })
  const [prompt, setPrompt] = useState<{ depositAmount: Cents; link?: SentLink }>()
  /** She has answered, or knows that there is nothing to answer any more. */
  const isOver = useRef(false)

  const finish = () => {
    isOver.current = true
    setPrompt(undefined)
    tellOthers(id)
    leave()
  }

  const confirmation = useMutation({
    async mutationFn({
      request,
      withDeposit,
      amount,
    }: Choice): Promise<(SentLink & { failure?: unknown }) | undefined> {
      const given = { request, userId, withDeposit, depositAmount: amount }
      const { paymentLink, isLinkSent = prompt?.link?.isSent } = await processAppointmentConfirmation(given)
      if (!paymentLink) return undefined
      const link = { url: paymentLink, isSent: isLinkSent }
      try {
        await confirmAppointment(request, userId)
        return { ...link, isConfirmed: true }
      } catch (failure) {
        return { ...link, isConfirmed: false, failure }
      }
    },
    async onSuccess(link, { request, amount }) {
      if (!link) return finish()
      setPrompt({ depositAmount: amount, link })
      // Who has left the screen sees no prompt.
      if (!navigation.isFocused())
        showAlert(titleOf(link), describeLink(link, request.client.full_name ?? ''))
      if (link.isConfirmed) return tellOthers(id)
      const { data: now } = await refetch()
      if (!now || !isRequest(now)) return
      const next = hasFailed(link.failure, 'timeTaken') ? timeTaken : 'Please try again.'
      showAlert('Error', `Payment link was created, but we could not confirm the appointment. ${next}`)
    },
    async onError(failure, { amount }) {
      const { data: now } = await refetch()
      // Only the answer was lost.
      if (now?.confirmed && now.status === 'active') return finish()
      if (now && isRequest(now)) return showAlert('Error', whyNotConfirmed(failure, now))
      if (!hasFailed(failure, 'depositPaid') && !now?.deposit?.paid) return
      // Withdrawn or rejected during the charge: the money is hers to give back.
      isOver.current = true
      tellOthers(id)
      showAlert(
        'Request cancelled',
        `This request was cancelled. ${describePaidDeposit(amount)} The cancellation doesn't pay it back.`,
        [{ text: 'OK', onPress: leave }],
      )
    },
  })

  const rejection = useMutation({
    mutationFn: (knowsOfDeposit: boolean) => rejectRequest({ id }, userId, { knowsOfDeposit }),
    async onSuccess(result) {
      if (result.status === 'changed') await refetch()
      else if (result.status === 'depositPaid') askAboutDeposit(result.amount)
      else {
        if (!result.isClientTold) showToast('The client could not be e-mailed.')
        finish()
      }
    },
    async onError(failure) {
      const { data: now } = await refetch()
      if (now === null) return finish()
      const isRefund = hasFailed(failure, 'creditsKept')
      showAlert(
        'Error',
        isRefund
          ? 'Unable to refund membership credits. Please try again.'
          : whyNot(failure, 'Failed to reject the request.'),
      )
    },
  })

  const askAboutDeposit = (amount: Cents | null) =>
    showAlert(
      'Deposit already paid',
      `${describePaidDeposit(amount)} Rejecting the request doesn't pay it back.`,
      [
        { text: 'Keep request', style: 'cancel' },
        { text: 'Reject', style: 'destructive', onPress: () => rejection.mutate(true) },
      ],
    )

  const isBusy = isReadingPolicies || confirmation.isPending || rejection.isPending
  const reject = () => {
    if (request && !isBusy) rejection.mutate(false)
  }

  /** Tells her when the time of the request has passed. */
  const refusePast = (request: InboxAppointment): boolean => {
    const start = startOf(request)
    if (start >= new Date()) return false
    setPrompt(undefined)
    showAlert(
      'Appointment in the past',
      `This appointment request was for a date in the past (${format(start, "EEEE, MMM d, yyyy 'at' h:mm a")}). You can cancel this request if you'd like.`,
      [
        { text: 'Keep request', style: 'cancel' },
        { text: 'Cancel appointment', style: 'destructive', onPress: reject },
      ],
    )
    return true
  }

  const bucket = data && !isPlaceholderData ? getBucket(data, new Date()) : undefined
  const request = data && bucket === 'pending' ? data : undefined
  const isAnswered = bucket === 'upcoming' || bucket === 'past'

  const hasChanged = useEffectEvent(() => {
    // What she has opened over it, as from a push message, stays. She hears of the change when she comes back.
    if (!isFocused) return
    if (isOver.current || isBusy || data === undefined || isPlaceholderData || request) return
    // It was answered elsewhere, or here, with a link that she has seen.
    if (isAnswered) {
      if (prompt?.link) return
      isOver.current = true
      // The list lies under the sheet, also when a notification has led straight to the request.
      router.dismissTo(inbox)
      return router.push({ pathname: `${inbox}/appointment-details`, params: { appointmentId: id } })
    }
    isOver.current = true
    tellOthers(id)
    showAlert('Request cancelled', 'This request was cancelled by the client.', [
      { text: 'OK', onPress: leave },
    ])
  })
  useEffect(() => hasChanged(), [data, isPlaceholderData, isBusy, prompt, isFocused])

  return {
    /** What to show: at first perhaps an older copy. */
    shown: data,
    /** What she can answer. */
    request,
    error,
    refetch,
    isBusy,
    loading: confirmation.isPending ? confirmation.variables : undefined,
    /** Gone with the request, and once the deposit is paid. */
    prompt: (isAnswered && prompt?.link) || (request && !isPaid(request)) ? prompt : undefined,

    async confirm() {
      if (!request || isBusy || refusePast(request)) return
      // Without her policy nobody knows whether the booking needs a deposit.
      const { data: policies, isError } = await readPolicies()
      if (isError || policies === undefined) {
        return showAlert('Error', 'Your deposit policy could not be read. Please try again.')
      }
      const { isOn, amount, feeType } = termsOf(policies, 'deposit')
      const deposit = isOn
        ? calculateFeeAmount(amount, feeType, calculateServicePrice(request.service.data))
        : cents(0)
      if (isOn && !isPaid(request)) setPrompt({ depositAmount: deposit })
      else confirmation.mutate({ request, withDeposit: false, amount: deposit })
    },
    decide(withDeposit: boolean) {
      if (!request || !prompt || isBusy || refusePast(request)) return
      confirmation.mutate({ request, withDeposit, amount: prompt.depositAmount })
    },
    reject,
    closePrompt: () => setPrompt(undefined),
    done() {
      isOver.current = true
      setPrompt(undefined)
      leave()
    },
  }
}
