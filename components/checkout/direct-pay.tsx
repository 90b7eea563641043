/*
 * Offers a payment link or a card for a single charge, in a sheet. The charge comes either from
 * the route's parameters or from a loaded appointment, whose price is reckoned here. Both ways end
 * in `Options`, which receives the same `ClientPayment` shape and adds the tipping settings and
 * her account before a tile can be pressed. The tiles call the functions of `useClientPayment`,
 * and `PaymentDialogs` shows what that hook has to ask or tell.
 */
import Feather from '@expo/vector-icons/Feather'
import Ionicons from '@expo/vector-icons/Ionicons'
import { useQuery } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { useLocalSearchParams } from 'expo-router'
import { type ReactElement, useState } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { feePreferenceQuery, tippingSettingsQuery } from '@/hooks/data/booking-rules'
import { quickPayment, visitPayment } from '@/hooks/data/checkout'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { useLeave } from '@/hooks/use-leave'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { nameAll } from '@/services/appointments/booked'
import { type FeePreference, formatMoney, fromDollars } from '@/utils/money'
import { isRecord, parseJson } from '@/utils/records'
import { whyNotPayable } from '@/utils/visit-changes'
import { NoAppointment } from '../appointments/no-appointment'
import { Button, type FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { leastCharge, reckon } from './amounts'
import { bookedLines, sumOf } from './bill'
import { NothingToPay } from './nothing-to-pay'
import { setupPath } from './pay-footer'
import { PaymentDialogs } from './payment-dialogs'
import { type ClientPayment, useClientPayment } from './use-client-payment'

const title = 'Payment'

/** Takes the payment that the address describes. The price of an appointment never comes from the address. */
export function DirectPay() {
  // Route parameters are text, so this compares with `'true'`. Any other value, or none, means the
  // charge of a visit.
  const { isQuickPay } = useLocalSearchParams<{ isQuickPay?: string }>()
  return isQuickPay === 'true' ? <QuickCharge /> : <VisitCharge />
}

/**
 * Missing or unreadable text and negative numbers count as 0. So `'12.50'` hands 12.5 to
 * `fromDollars`, while `'abc'` and `'-3'` both hand it 0.
 */
const dollarsIn = (text: string | undefined) => fromDollars(Math.max(0, Number(text) || 0))

/**
 * Reads the name of the first line alone. The record was parsed from a route parameter, so its
 * shape is checked at each level, and a mismatch gives `undefined` instead of throwing.
 */
function nameOfCharge({ service }: Record<string, unknown>): string | undefined {
  const lines = isRecord(service) && Array.isArray(service.data) ? service.data : []
  return isRecord(lines[0]) && typeof lines[0].name === 'string' ? lines[0].name : undefined
}

function QuickCharge() {
  const userId = useUserId()
  const { appointment, total, processingFee } = useLocalSearchParams<Record<string, string>>()
  // `useState` calls `randomUUID` once, on mount. Later renders and repeated presses therefore
  // carry the same `request_id`. Calling it in the body would make a new id with each render.
  const [requestId] = useState(randomUUID)
  const record = parseJson(appointment ?? '')
  // Becomes false unless both the record and its client are objects, so text that is missing or
  // malformed ends at `NoAppointment` and not in a charge without a client.
  const client = isRecord(record) && isRecord(record.client) && record.client
  if (!client) return <NoAppointment />

  const due = dollarsIn(total)
  const name = nameOfCharge(record)
  // `String` turns a numeric id into text, and a missing one into an empty string.
  const request = {
    totalAmount: due,
    feeAmount: dollarsIn(processingFee),
    paymentName: name,
    client_id: String(client.id ?? ''),
    user_id: userId,
    request_id: requestId,
  }
  return (
    <Options
      {...quickPayment(request)}
      name={name}
      client={{
        id: request.client_id,
        full_name: String(client.full_name ?? ''),
        phone: String(client.phone ?? ''),
      }}
      due={due}
    />
  )
}

function VisitCharge() {
  const id = useAppointmentId()
  // Hooks must run on each render, so `'0'` fills in when there is no id. The check for `id` below
  // returns before that result is used.
  const visit = useAppointment(id ?? '0')
  const fee = useQuery(feePreferenceQuery(useUserId()))
  // `null` is taken as the answer that there is no such appointment. `undefined` means that
  // nothing has arrived yet, and falls through to the loading or error state.
  if (!id || visit.data === null) return <NoAppointment />
  // Placeholder data may differ from the real record, so no price is reckoned from it.
  if (visit.data && !visit.isPlaceholderData && fee.data) {
    return <Visit appointment={visit.data} preference={fee.data} />
  }
  // Either read can hold up the payment, so one error is enough to show the failure, and trying
  // again repeats both.
  const error = visit.error ?? fee.error
  return (
    <SheetScreen title={title}>
      {error ? (
        <LoadFailed
          title="The payment could not be loaded"
          error={error}
          onRetry={() => Promise.all([visit.refetch(), fee.refetch()])}
        />
      ) : (
        <Loading />
      )}
    </SheetScreen>
  )
}

function Visit({ appointment, preference }: { appointment: AppointmentRecord; preference: FeePreference }) {
  const name = nameAll(appointment.service)
  const subtotal = sumOf(bookedLines(appointment))
  const { deposit, received, paid } = appointment
  // Reckoned as a card payment whichever tile she presses later, so the heading, the card and the
  // link share one amount.
  const amounts = reckon({ subtotal, preference, method: 'card', deposit, received, paid })
  const whyNot = whyNotPayable(appointment)
  // A paid visit goes on to `Options` although there is a reason not to pay. If it returned here,
  // a visit that gets paid while its link is on screen would unmount `Options`, and the link
  // dialog that shows `isPaid` with it.
  if (whyNot && !paid) {
    return (
      <SheetScreen title={title}>
        <NothingToPay why={whyNot} />
      </SheetScreen>
    )
  }
  return (
    <Options
      {...visitPayment(appointment, name, amounts)}
      name={name}
      client={appointment.client}
      due={amounts.due}
      isPaid={paid}
    />
  )
}

function Options(asked: ClientPayment) {
  const userId = useUserId()
  const leave = useLeave('/main/(tabs)/payments')
  const tipping = useQuery(tippingSettingsQuery(userId))
  const account = useQuery(userQuery(userId))
  const [tips, user] = [tipping.data, account.data]
  // Called before the tips have arrived, since a hook can't wait behind a condition. `disabled`
  // holds the tiles back until then.
  const payment = useClientPayment(asked, tips)
  // Stays false while the account is loading, so the tiles can't be pressed too early.
  const isReady = user?.stripe_enabled === true
  // An amount equal to `leastCharge` is still accepted.
  const disabled = !isReady || !tips || asked.due < leastCharge
  // An error counts only while its data is missing, so a failed refresh doesn't replace a sheet
  // that already works. `user` is compared with `undefined` because `null` is an answer too, and
  // leads to the setup notice instead.
  const error = (!tips && tipping.error) || (user === undefined && account.error)
  if (error) {
    return (
      <SheetScreen title={title} leave={{ label: 'Close', onPress: leave }}>
        <LoadFailed
          title="The payment could not be loaded"
          error={error}
          onRetry={() => Promise.all([tipping.refetch(), account.refetch()])}
        />
      </SheetScreen>
    )
  }
  // The setup notice waits for `user`. Without that check it would flash up during loading for an
  // account that is already connected.
  return (
    <SheetScreen title={`${title} • ${formatMoney(asked.due)}`} leave={{ label: 'Close', onPress: leave }}>
      <ScrollView nestedScrollEnabled contentContainerStyle={styles.content}>
        {user !== undefined && !isReady && (
          <View style={styles.setup}>
            <ThemedText type="body" weight="600">
              Connect Stripe to Accept Payments
            </ThemedText>
            <ThemedText type="small">You need to connect your Stripe account to process payments.</ThemedText>
            <Button icon="arrow-right" label="Set Up Payments" onPress={() => openPath(setupPath)} />
          </View>
        )}
        <View style={styles.tiles}>
          <Tile
            icon="link"
            label="Payment Link"
            isRecommended
            tag={
              <>
                <Ionicons name="logo-apple" size={14} color={Colors.textPrimary} />
                <ThemedText type="small" color="textPrimary" weight="600">
                  Pay
                </ThemedText>
              </>
            }
            busy={payment.isCreatingLink}
            disabled={disabled}
            onPress={payment.payByLink}
          />
          <Tile
            icon="credit-card"
            label="Card"
            tag={
              <>
                <Feather name="camera" size={14} color={Colors.textSecondary} />
                <ThemedText type="small">Scan Card</ThemedText>
              </>
            }
            busy={payment.isTakingCard}
            disabled={disabled}
            onPress={payment.payByCard}
          />
        </View>
      </ScrollView>
      <PaymentDialogs payment={payment} />
    </SheetScreen>
  )
}

type TileProps = {
  icon: FeatherName
  label: string
  /** What the small tag below the label says. */
  tag: ReactElement
  /**
   * Adds the small tab at the top and squares the corner below it.
   */
  isRecommended?: boolean
  busy: boolean
  disabled: boolean
  onPress(): unknown
}

/**
 * `press` holds the label, `busy`, `disabled` and `onPress`. They go to `Pressable` together and
 * are read again here for the spinner and the faded colors.
 */
const Tile = ({ icon, tag, isRecommended = false, ...press }: TileProps) => (
  <Pressable
    {...press}
    style={[styles.tile, isRecommended && styles.tabbed, press.disabled && styles.resting]}
  >
    {isRecommended && (
      <ThemedText type="caption" color="textInverse" weight="600" style={styles.tab}>
        Recommended
      </ThemedText>
    )}
    {press.busy ? (
      <ActivityIndicator size="small" color={Colors.primary} />
    ) : (
      <Feather name={icon} size={24} color={press.disabled ? Colors.textTertiary : Colors.textPrimary} />
    )}
    <ThemedText type="body" color={press.disabled ? 'textTertiary' : undefined} weight="600">
      {press.label}
    </ThemedText>
    <View style={styles.tag}>{tag}</View>
  </Pressable>
)

/**
 * `tab` sits 10 above the edge of its tile, so `tiles` needs its top padding to leave room for it
 * inside the scroll view. `tabbed` squares the left corner that the tab touches.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.l, padding: spacing.l },
  setup: {
    gap: spacing.s,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  tiles: { flexDirection: 'row', gap: spacing.m, paddingTop: spacing.s },
  tile: {
    flex: 1,
    minHeight: 110,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  tabbed: { borderTopLeftRadius: 0 },
  tab: {
    position: 'absolute',
    top: -10,
    left: 0,
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: Colors.primary,
  },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.s,
  },
  resting: { opacity: 0.7 },
})
