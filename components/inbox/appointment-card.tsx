/*
 * Draws one appointment as a row in the inbox: what was booked, by whom, when, for how much and
 * how it stands. The small functions below the card each derive one of these texts from the
 * appointment, and the card arranges them and joins them again into a single label for screen
 * readers. It holds no state; whether it is read or a request comes from the list.
 */
import { format } from 'date-fns/format'
import { memo } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { unknownClient } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { getColorById } from '@/utils/appointment-colors'
import { formatDisplayTime } from '@/utils/dates'
import { cents, formatMoney, fromDollars } from '@/utils/money'
import { createToDoStyle } from '../schedule/card-styles'
import { Pressable } from '../ui/buttons/pressable'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import { computeFinancials } from './financials'
import { getAppointmentCancellationReason, isAppointmentCancelled, startOf } from './status'

type Props = {
  appointment: InboxAppointment
  isRead: boolean
  /** True while it is waiting for her answer. */
  isRequest: boolean
  /**
   * Gets the id and whether the row is a request, so one function can serve all rows and stay the
   * same between renders.
   */
  onPress(id: string, isRequest: boolean): unknown
}

/** Memoised, since a list that scrolls draws all its rows anew: give each of them the same `onPress`. */
export const BeauticianAppointmentCard = memo(function BeauticianAppointmentCard({
  appointment,
  isRead,
  isRequest,
  onPress,
}: Props) {
  // Both widths grow with the system's text size. At scale 1, details and amount need 170 + 12 +
  // 70 = 252 points side by side; at 1.5 they need 255 + 12 + 105 = 372, and with less room the
  // amount moves to a line of its own.
  const { fontScale } = useWindowDimensions()
  const { client, service, start_time, end_time } = appointment
  // The first entry gives the card its colour. There may be none, hence the optional access below.
  const [booked] = entriesOf(service)
  // Shares its look with the cards of the schedule. Being disabled or current has no meaning in
  // the inbox, so both are off.
  const card = createToDoStyle({
    isDisabled: false,
    isCurrent: false,
    colorScheme: getColorById(booked?.appointment_color),
  })
  const name = client.full_name || unknownClient
  const title = describeService(appointment)
  const times = `${formatDisplayTime(start_time)} - ${formatDisplayTime(end_time)}`
  const when = `${format(startOf(appointment), 'EEE, MMM d')} • ${times}`
  const amount = formatMoney(amountOf(appointment))
  const { label: status, tone } = statusOf(appointment, isRequest)
  // An empty reason leaves out the line below as well as its part of the label.
  const reason = isAppointmentCancelled(appointment) ? getAppointmentCancellationReason(appointment) : ''
  // Requests have a tab of their own, and don't need to stand out as unread as well.
  const isUnread = !isRead && !isRequest
  // The label replaces the separate texts for a screen reader, and filtering drops the parts that
  // are false or empty. It says "Unread" for unread requests too, although those are not
  // highlighted. The styles are in order: the inbox's own override the shared ones, and the unread
  // look overrides both.
  return (
    <Pressable
      label={[!isRead && 'Unread', title, name, status, when, reason, amount].filter(Boolean).join(', ')}
      pressedOpacity={0.2}
      onPress={() => onPress(appointment.id, isRequest)}
      style={[card.container, styles.card, isUnread && styles.unread]}
    >
      <View style={card.contentContainer}>
        <View style={card.colorDot} />
        <View style={styles.content}>
          <View style={[styles.details, { flexBasis: widths.details * fontScale }]}>
            <ThemedText numberOfLines={1} style={card.serviceName}>
              {title}
            </ThemedText>
            <View style={styles.person}>
              <ThemedText numberOfLines={1} style={[card.clientName, styles.name]}>
                {name}
              </ThemedText>
              <StatusPill label={status} {...tone} />
            </View>
            <ThemedText type="caption">{when}</ThemedText>
            {reason !== '' && (
              <ThemedText numberOfLines={1} type="caption">
                {reason}
              </ThemedText>
            )}
          </View>
          <ThemedText
            type="body"
            weight="600"
            style={[styles.amount, { minWidth: widths.amount * fontScale }]}
          >
            {amount}
          </ThemedText>
        </View>
      </View>
    </Pressable>
  )
})

/** The package, or the first service and how many more. */
function describeService({ service }: InboxAppointment): string {
  // A package goes by its name. Otherwise `data` is a list: three services starting with "Haircut"
  // give "Haircut +2", a single one just its name, and an empty list gives "Appointment".
  if (service.type === 'Package') return service.data.name || 'Package'
  const [first, ...others] = service.data
  return `${first?.name ?? 'Appointment'}${others.length ? ` +${others.length}` : ''}`
}

/** The price plus any tips. */
function amountOf(appointment: InboxAppointment) {
  const { total, tipAmount } = computeFinancials(appointment)
  // If the computed total is 0, the price of the appointment counts instead; it is in dollars and
  // has to be converted before the tip is added. A total of 4000 cents with a tip of 500 gives
  // 4500.
  return cents((total || fromDollars(appointment.price)) + tipAmount)
}

/** The status on the card. If several are true, the first one here counts. */
function statusOf(appointment: InboxAppointment, isRequest: boolean) {
  const { status_step, deposit, paid } = appointment
  // Lower case, so that the spelling of the step doesn't matter. Without a step, the checks on it
  // simply don't match.
  const step = status_step?.toLowerCase()
  // The order is the rule. What ended the appointment comes first, so one that is completed and
  // paid says "Completed". A request comes before the payment, so one that is already paid still
  // says "Requested".
  if (isAppointmentCancelled(appointment)) return { label: 'Cancelled', tone: tones.danger }
  if (step === 'no-show') return { label: 'No-show', tone: tones.danger }
  if (step === 'completed') return { label: 'Completed', tone: tones.success }
  if (isRequest) return { label: 'Requested', tone: tones.primary }
  if (paid) return { label: 'Paid', tone: tones.success }
  if (deposit?.paid) return { label: 'Deposit paid', tone: tones.success }
  // Reached when there is a deposit that hasn't been paid.
  if (deposit) return { label: 'Deposit requested', tone: tones.warning }
  return { label: 'Unpaid', tone: tones.muted }
}

/** The pill's text has the full colour, its background 8 percent of it and its border 20 percent. */
const toneOf = (color: string) => ({ color, fill: `${color}14`, border: `${color}33` })

/**
 * toneOf appends two hex digits for the opacity, so the colours given to it must have the form
 * #rrggbb: "#336699" becomes "#33669914" for the background, where 14 is 20 of 255. The warning
 * tone takes a darker colour for its text, and the muted one uses plain colours without any
 * opacity.
 */
const tones = {
  primary: toneOf(Colors.primary),
  success: toneOf(Colors.success),
  warning: { ...toneOf(Colors.warning), color: Colors.warningDark },
  danger: toneOf(Colors.error),
  muted: { color: Colors.textSecondary, fill: Colors.cardHighlight, border: Colors.borderLight },
}

/** Where there is less room than this, as in large text, the amount stands below the details. */
const widths = { details: 170, amount: 70 }

/**
 * The automatic left margin keeps the amount at the right edge, even on a line of its own. The
 * name may shrink so that a long one is cut off.
 */
const styles = StyleSheet.create({
  card: {
    backgroundColor: Colors.background,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.borderLight,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.05)',
  },
  unread: { borderWidth: 1, borderColor: Colors.primary, backgroundColor: '#EEF0FF' },
  content: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  details: { flexGrow: 1, flexShrink: 1 },
  amount: { marginLeft: 'auto', textAlign: 'right' },
  person: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.s },
  name: { flexShrink: 1 },
})
