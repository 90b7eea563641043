import { queryOptions } from '@tanstack/react-query'
import { type ChargeKind, fetchAttempts } from '@/services/appointments/charges'
import { queryClient } from './query-client'

/** Whether a client has paid this for an appointment, or has been asked to. Every opening reads it afresh. */
export const attemptsQuery = (userId: string, appointmentId: string, kind: ChargeKind) =>
  queryOptions({
    queryKey: ['attempts', userId, appointmentId, kind],
    queryFn: () => fetchAttempts(userId, appointmentId, kind),
    gcTime: 0,
    staleTime: 0,
  })

export const refreshAttempts = (userId: string, appointmentId: string, kind: ChargeKind): Promise<void> =>
  queryClient.invalidateQueries(attemptsQuery(userId, appointmentId, kind))

/** The link of a charge that has just failed makes those before it void: it shows at once, also if reading fails. */
export function showFailedCharge(
  userId: string,
  appointmentId: string,
  kind: ChargeKind,
  paymentUrl: string,
): void {
  const { queryKey } = attemptsQuery(userId, appointmentId, kind)
  queryClient.setQueryData(queryKey, held => held && { ...held, unpaid: { payment_link: paymentUrl } })
}
