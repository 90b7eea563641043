import { queryOptions } from '@tanstack/react-query'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import {
  type ChargeKind,
  type ChargeOutcome,
  type FeeKind,
  fetchAttempts,
  chargeDeposit as takeDeposit,
  chargeFee as takeFee,
} from '@/services/appointments/charges'
import { Failure } from '@/utils/failure'
import { type Cents, calculateTotal, type FeePreference, formatMoney } from '@/utils/money'
import type { SeenVisit } from '@/utils/visit-changes'
import { refreshMoney } from './balance'
import { feePreferenceQuery, policiesQuery } from './booking-rules'
import { showSavedVisit } from './inbox'
import { queryClient } from './query-client'

/** Whether the client has paid this charge for an appointment, and any link that is still unpaid. */
export const attemptsQuery = (userId: string, appointmentId: string, kind: ChargeKind) =>
  queryOptions({
    queryKey: ['attempts', userId, appointmentId, kind],
    queryFn: () => fetchAttempts(userId, appointmentId, kind),
    gcTime: 0,
    staleTime: 0,
  })

/** Reads again what clients have paid, wherever that is on screen. */
export const refreshAttempts = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: ['attempts', userId] })

/** Refreshes everything that a charge may have changed, even if it failed or its answer was lost. */
async function showCharged(
  kind: ChargeKind,
  { id, user_id: userId }: AppointmentRecord,
  charging: Promise<ChargeOutcome>,
): Promise<ChargeOutcome> {
  const { queryKey } = attemptsQuery(userId, id, kind)
  try {
    const outcome = await showSavedVisit(userId, id, charging)
    if (typeof outcome === 'object') {
      // The new link replaces older ones, so it has to show even if the refresh fails.
      const unpaid = { payment_link: outcome.paymentUrl }
      queryClient.setQueryData(queryKey, held => held && { ...held, unpaid })
    }
    return outcome
  } catch (error) {
    // It may have been refused because she has changed her policy on another phone.
    void queryClient.invalidateQueries(policiesQuery(userId))
    throw error
  } finally {
    void queryClient.invalidateQueries({ queryKey })
    refreshMoney(userId)
  }
}

/** What the client is charged. `preference` says who pays the card fee, as she has read it. */
type Sum = { amount: Cents; preference: FeePreference }

/** Fails if the client would pay another sum than she has read, since she may have changed this on another phone. */
async function checkSum(userId: string, { amount, preference }: Sum): Promise<void> {
  const now = await queryClient.fetchQuery({ ...feePreferenceQuery(userId), staleTime: 0 })
  const total = calculateTotal(amount, now)
  if (total === calculateTotal(amount, preference)) return
  const message = `You have changed who pays the card fee, so the client would pay ${formatMoney(total)} now. Nothing was charged.`
  throw new Failure('conflict', { message })
}

export async function chargeDeposit(appointment: AppointmentRecord, sum: Sum): Promise<ChargeOutcome> {
  await checkSum(appointment.user_id, sum)
  return showCharged('deposit', appointment, takeDeposit(appointment, sum.amount))
}

/** Once the fee is paid, the appointment is marked as a no-show or late cancellation. */
export async function chargeFee(
  kind: FeeKind,
  appointment: AppointmentRecord,
  sum: Sum,
  feeType: string,
  seen: SeenVisit,
): Promise<ChargeOutcome> {
  await checkSum(appointment.user_id, sum)
  return showCharged(kind, appointment, takeFee(kind, appointment, sum.amount, feeType, seen))
}
