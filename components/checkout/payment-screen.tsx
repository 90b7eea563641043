/*
 * Loads the appointment, the fee preference, the tipping settings and her account, and then opens
 * the checkout. It also supplies `readAgain`, with which the checkout fetches the first two anew
 * before a payment.
 */
import { useQuery } from '@tanstack/react-query'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { View } from 'react-native'
import { useAppointment } from '@/hooks/data/appointments'
import { feePreferenceQuery, tippingSettingsQuery } from '@/hooks/data/booking-rules'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { whyNotPayable } from '@/utils/visit-changes'
import { NoAppointment } from '../appointments/no-appointment'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { Checkout } from './checkout'
import { NothingToPay } from './nothing-to-pay'

/** The checkout of an appointment. */
export function PaymentScreen() {
  const id = useAppointmentId()
  // The key mounts everything anew for another appointment, so charges and a discount added to one
  // don't carry over to the next.
  return id ? <Opened key={id} id={id} /> : <NoAppointment />
}

/** Waits for everything that affects the amount before it shows one. */
function Opened({ id }: { id: string }) {
  const userId = useUserId()
  const top = useHeaderHeight()
  const visit = useAppointment(id)
  // Overrides any stale time from the query, so a cached preference is read again on mount.
  const fee = useQuery({ ...feePreferenceQuery(userId), staleTime: 0 })
  const tips = useQuery(tippingSettingsQuery(userId))
  const user = useQuery(userQuery(userId))
  const reads = [visit, fee, tips, user]

  if (visit.data === null) return <NoAppointment />
  // A paid visit is let through, because the checkout shows it as paid.
  const whyNot = visit.data && !visit.data.paid && whyNotPayable(visit.data)
  if (whyNot) {
    return (
      <View style={{ paddingTop: top }}>
        <NothingToPay why={whyNot} />
      </View>
    )
  }
  // `user.data` may be `null`, which opens the checkout with `isReady` false.
  if (visit.data && !visit.isPlaceholderData && fee.data && tips.data && user.data !== undefined) {
    const readAgain = async () => {
      const [appointment, preference] = await Promise.all([visit.refetch(), fee.refetch()])
      const error = appointment.error ?? preference.error
      // `refetch` resolves even when the read fails, so the error has to be thrown here for the
      // checkout to catch it.
      if (error || !appointment.data || !preference.data) throw error ?? new Error('It is gone.')
      return { appointment: appointment.data, preference: preference.data }
    }
    return (
      <Checkout
        appointment={visit.data}
        preference={fee.data}
        tips={tips.data}
        isReady={user.data?.stripe_enabled === true}
        readAgain={readAgain}
      />
    )
  }
  // A read that failed but still has older data doesn't count as failed.
  const failed = reads.find(({ isError, data }) => isError && data === undefined)
  if (!failed) return <Loading />
  return (
    <View style={{ paddingTop: top }}>
      <LoadFailed
        title="The checkout could not be loaded"
        error={failed.error}
        onRetry={() => Promise.all(reads.map(({ refetch }) => refetch()))}
      />
    </View>
  )
}
