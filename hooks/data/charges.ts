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
import type { Cents } from '@/utils/money'
import type { SeenVisit } from '@/utils/visit-changes'
import { refreshMoney } from './balance'
import { policiesQuery } from './booking-rules'
import { showSaved } from './inbox'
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
    const outcome = await showSaved(userId, id, charging)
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

export const chargeDeposit = (appointment: AppointmentRecord, amount: Cents): Promise<ChargeOutcome> =>
  showCharged('deposit', appointment, takeDeposit(appointment, amount))

/** Once the fee is paid, the appointment is marked as a no-show or late cancellation. */
export const chargeFee = (
  kind: FeeKind,
  appointment: AppointmentRecord,
  amount: Cents,
  feeType: string,
  seen: SeenVisit,
): Promise<ChargeOutcome> => showCharged(kind, appointment, takeFee(kind, appointment, amount, feeType, seen))
