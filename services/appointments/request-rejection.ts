import type { Cents } from '@/utils/money'
import { operationsOf, withReason } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { fetchInboxAppointment, type InboxAppointment } from './inbox'
import { notifyClient } from './notices'

const operation = operationsOf('appointmentRequestBackend')

type Rejection =
  | { status: 'rejected'; isClientTold: boolean }
  /** Nothing has been done: she decides again once she knows of it. */
  | { status: 'depositPaid'; amount: Cents | null }
  /** It was confirmed or withdrawn meanwhile, and stays. */
  | { status: 'changed' }

/** Can be repeated after any failure: credits go back once, and the client gets one e-mail. */
export const rejectRequest = (
  { id }: Pick<InboxAppointment, 'id'>,
  userId: string,
  { knowsOfDeposit = false } = {},
): Promise<Rejection> =>
  operation('rejectRequest', { userId, appointmentId: id }, async () => {
    const request = await fetchInboxAppointment(userId, id)
    // The answer to an earlier try was lost.
    if (!request) return { status: 'rejected', isClientTold: true }
    if (request.bucket !== 'requested') return { status: 'changed' }
    if (request.deposit?.paid && !knowsOfDeposit) {
      return { status: 'depositPaid', amount: request.deposit.amount }
    }

    // Nobody can confirm it from here on, so the client never hears of a rejection that didn't take place.
    if (!(await decline(id))) return { status: 'changed' }
    // Before the deletion, as the server writes to the client of the appointment.
    const isClientTold = await notifyClient('rejected', request, 'email').then(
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

/** Gives the client's membership credits back with it. */
async function decline(appointmentId: string): Promise<boolean> {
  try {
    const { data } = await supabase
      .rpc('decline_request', { p_appointment_id: Number(appointmentId) })
      .throwOnError()
    return data
  } catch (error) {
    throw withReason(error, 'creditsKept')
  }
}
