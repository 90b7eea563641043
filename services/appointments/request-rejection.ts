import type { Cents } from '@/utils/money'
import { operationsOf, untilAnswered, withReason } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { fetchInboxAppointment, type InboxAppointment } from './inbox'
import { notifyClient } from './notices'

const operation = operationsOf('appointmentRequestBackend')

type Rejection =
  | { status: 'rejected'; isClientTold: boolean }
  /** Nothing has been done yet. Now that she knows of the deposit, she can decide again. */
  | { status: 'depositPaid'; amount: Cents | null }
  /** The request was confirmed or withdrawn in the meantime, and stays. */
  | { status: 'changed' }

/** Can be repeated after any failure: the client gets their credits back once, and one e-mail. */
export const rejectRequest = (
  { id }: Pick<InboxAppointment, 'id'>,
  userId: string,
  { knowsOfDeposit = false } = {},
): Promise<Rejection> =>
  operation('rejectRequest', { userId, appointmentId: id }, async () => {
    const request = await fetchInboxAppointment(userId, id)
    // An earlier try worked, but its answer was lost.
    if (!request) return { status: 'rejected', isClientTold: true }
    if (request.bucket !== 'requested') return { status: 'changed' }
    if (request.deposit?.paid && !knowsOfDeposit) {
      return { status: 'depositPaid', amount: request.deposit.amount }
    }

    // After this nobody can confirm the request, so the client never hears of a rejection that didn't happen.
    if (!(await decline(id))) return { status: 'changed' }
    // This comes before the deletion, because the server finds the client through the appointment. It sends one e-mail,
    // even if it is asked twice.
    const isClientTold = await untilAnswered(() => notifyClient('rejected', request, 'email')).then(
      () => true,
      () => false,
    )
    const { data: deleted } = await supabase
      .from('appointments')
      .delete()
      .eq('appointment_id', Number(id))
      .eq('user_id', userId)
      .eq('confirmed', false)
      .eq('status', 'active')
      .select('appointment_id')
      .throwOnError()
    if (!deleted.length && (await fetchInboxAppointment(userId, id))) return { status: 'changed' }
    return { status: 'rejected', isClientTold }
  })

/** Also gives the client's membership credits back. Returns false if it is no longer an open request. */
async function decline(appointmentId: string): Promise<boolean> {
  try {
    const { data } = await untilAnswered(async () =>
      supabase.rpc('decline_request', { p_appointment_id: Number(appointmentId) }).throwOnError(),
    )
    return data
  } catch (error) {
    throw withReason(error, 'creditsKept')
  }
}
