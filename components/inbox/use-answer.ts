import { useMutation, useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { router, useIsFocused, useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { showToast } from '@/actions/toast'
import { policiesQuery } from '@/hooks/data/booking-rules'
import { useInboxAppointment } from '@/hooks/data/inbox'
import { confirmRequest, type DepositLink, rejectRequest, showAnswered } from '@/hooks/data/requests'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { hasFailed } from '@/utils/failure'
import { calculateFeeAmount, calculateServicePrice } from '@/utils/fees'
import { type Cents, cents } from '@/utils/money'
import { whyNot } from '@/utils/refusal'
import { tellDepositCharged } from '../appointments/action/tell-deposit'
import { termsOf } from '../appointments/action/terms'
import { describePaidDeposit } from '../appointments/kept-money'
import { getBucket, startOf } from './status'
import { describeLink, timeTaken, titleOf, whyNotConfirmed } from './words'

const inbox = '/main/dashboard/appointments'

const isRequest = (appointment: InboxAppointment) => getBucket(appointment, new Date()) === 'pending'

const isPaid = ({ paid, deposit }: InboxAppointment) => paid || deposit?.paid === true

type Choice = { request: InboxAppointment; withDeposit: boolean; depositAmount: Cents }

/** Confirms or rejects a request, once its current state has been read from the server. */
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
  const [prompt, setPrompt] = useState<{ depositAmount: Cents; link?: DepositLink }>()
  /** True once she has answered, or has been told that there is nothing left to answer. */
  const isOver = useRef(false)

  const finish = () => {
    isOver.current = true
    setPrompt(undefined)
    leave()
  }
  /** For an answer that we only learn of by reading the request again: the other screens don't know of it yet. */
  const finishAnswered = () => {
    showAnswered(userId, id)
    finish()
  }

  const confirmation = useMutation({
    async mutationFn(choice: Choice) {
      const { link, isDepositPaid } = await confirmRequest(userId, choice)
      // Only the try that created the link knows whether it was e-mailed.
      return { isDepositPaid, link: link && { ...link, isSent: link.isSent ?? prompt?.link?.isSent } }
    },
    async onSuccess({ link, isDepositPaid }, { request, depositAmount }) {
      if (!link) {
        if (isDepositPaid) tellDepositCharged(depositAmount)
        return finish()
      }
      setPrompt({ depositAmount, link })
      // If she has left the screen, she won't see the prompt.
      if (!navigation.isFocused())
        showAlert(titleOf(link), describeLink(link, request.client.full_name ?? ''))
      if (link.isConfirmed) return
      const { data: now } = await refetch()
      if (!now || !isRequest(now)) return
      const next = hasFailed(link.failure, 'timeTaken') ? timeTaken : 'Please try again.'
      showAlert('Error', `Payment link was created, but we could not confirm the appointment. ${next}`)
    },
    async onError(failure, { depositAmount }) {
      const { data: now } = await refetch()
      // The confirmation went through, and only the answer was lost.
      if (now?.confirmed && now.status === 'active') return finishAnswered()
      if (now && isRequest(now)) {
        // Her policy or the price may have changed. The next "Confirm" works out the deposit again.
        if (hasFailed(failure, 'refused')) setPrompt(shown => (shown?.link ? shown : undefined))
        return showAlert('Error', whyNotConfirmed(failure, now))
      }
      if (!hasFailed(failure, 'depositPaid') && !now?.deposit?.paid) return
      // The request was withdrawn or rejected during the charge, so she has to refund the client herself.
      isOver.current = true
      showAnswered(userId, id)
      showAlert(
        'Request cancelled',
        `This request was cancelled. ${describePaidDeposit(depositAmount)} The cancellation doesn't pay it back.`,
        [{ text: 'OK', onPress: leave }],
      )
    },
  })

  const rejection = useMutation({
    mutationFn: (knowsOfDeposit: boolean) => rejectRequest(userId, id, knowsOfDeposit),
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
      if (now === null) return finishAnswered()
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

  /** Returns true, and offers to cancel the request, when its time has passed. */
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
    // If she has opened another screen on top, she is told when she comes back.
    if (!isFocused) return
    if (isOver.current || isBusy || data === undefined || isPlaceholderData || request) return
    // It was confirmed on another device, or here with a payment link that is still showing.
    if (isAnswered) {
      if (prompt?.link) return
      isOver.current = true
      // Puts the list below the details, even if a notification led straight to the request.
      router.dismissTo(inbox)
      return router.push({ pathname: `${inbox}/appointment-details`, params: { appointmentId: id } })
    }
    isOver.current = true
    showAnswered(userId, id)
    // A rejected request is deleted. One that the client withdraws stays, as cancelled.
    const [title, text] = data
      ? ['Request cancelled', 'This request was cancelled by the client.']
      : ['Request rejected', 'This request has already been rejected.']
    showAlert(title, text, [{ text: 'OK', onPress: leave }])
  })
  useEffect(() => hasChanged(), [data, isPlaceholderData, isBusy, prompt, isFocused])

  return {
    /** The appointment to show. At first it may be an older copy. */
    shown: data,
    /** The request, as long as she can answer it. */
    request,
    error,
    refetch,
    isBusy,
    loading: confirmation.isPending ? confirmation.variables : undefined,
    /** Hidden once the request is answered or its deposit is paid, unless there is a link to show. */
    prompt: (isAnswered && prompt?.link) || (request && !isPaid(request)) ? prompt : undefined,

    async confirm() {
      if (!request || isBusy || refusePast(request)) return
      // Her policy says whether the booking needs a deposit.
      const { data: policies, isError } = await readPolicies()
      if (isError || policies === undefined) {
        return showAlert('Error', 'Your deposit policy could not be read. Please try again.')
      }
      const { isOn, amount, feeType } = termsOf(policies, 'deposit')
      const deposit = isOn
        ? calculateFeeAmount(amount, feeType, calculateServicePrice(request.service.data))
        : cents(0)
      if (isOn && !isPaid(request)) setPrompt({ depositAmount: deposit })
      else confirmation.mutate({ request, withDeposit: false, depositAmount: deposit })
    },
    decide(withDeposit: boolean) {
      if (!request || !prompt || isBusy || refusePast(request)) return
      confirmation.mutate({ request, withDeposit, depositAmount: prompt.depositAmount })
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
