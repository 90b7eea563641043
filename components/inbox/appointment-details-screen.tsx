/*
 * Shows a single appointment in a sheet, to read only. The id decides whether anything is loaded
 * at all, and the query's result then decides between the details, an error, a loading note and
 * "not found". Details computes the financials once and takes the boxes, the lines and the balance
 * in the status message from that one result, so the figures agree with each other. Lines and Line
 * draw whatever summary lines they are handed.
 */
import Feather from '@expo/vector-icons/Feather'
import { format } from 'date-fns/format'
import { Fragment } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, fontSize, radius, spacing } from '@/constants/layout'
import { useInboxAppointment } from '@/hooks/data/inbox'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { useLeave } from '@/hooks/use-leave'
import { useMinute } from '@/hooks/use-minute'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { formatDisplayTime } from '@/utils/dates'
import { type Cents, formatMoney } from '@/utils/money'
import { formatClientPhone } from '@/utils/phone'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { TitledCard } from '../ui/surfaces/titled-card'
import { Fact } from '../ui/text/fact'
import { ThemedText } from '../ui/text/themed-text'
import { adjustmentLines, computeFinancials, type SummaryLine } from './financials'
import { describeStatus, getPrimaryStatus, paidOn } from './primary-status'
import { startOf } from './status'

/** What happened to an appointment and what was paid for it. She can't change anything here. */
export function AppointmentDetailsScreen() {
  // Without an id there is nothing to ask for. Opened is a component of its own so that its query
  // runs only when there is one.
  const id = useAppointmentId()
  return (
    <SheetScreen
      title="Appointment"
      leave={{ label: 'Close', onPress: useLeave('/main/dashboard/appointments') }}
    >
      {id ? <Opened id={id} /> : <NotFound />}
    </SheetScreen>
  )
}

function Opened({ id }: { id: string }) {
  // `data` has three states: undefined while nothing has arrived, null when the answer is that
  // there is no such appointment, and the appointment itself. It is checked before `error`, so a
  // failed refresh doesn't hide details that are already there.
  const { data: appointment, error, refetch } = useInboxAppointment(id)
  const { bottom } = useSafeAreaInsets()
  // The grey ground is there to set off the white cards, so it is left out while a message stands
  // in their place.
  return (
    <ScrollView
      nestedScrollEnabled
      style={appointment && styles.ground}
      contentContainerStyle={[styles.cards, { paddingBottom: bottom + spacing.xl }]}
    >
      {appointment ? (
        <Details appointment={appointment} />
      ) : appointment === null ? (
        <NotFound />
      ) : error ? (
        <LoadFailed title="Unable to load appointment" error={error} onRetry={refetch} />
      ) : (
        <EmptyState icon="calendar" title="Loading appointment…" text="Fetching details…" />
      )}
    </ScrollView>
  )
}

/**
 * Used both when the id is missing and when the appointment doesn't exist.
 */
const NotFound = () => (
  <EmptyState icon="calendar" title="Unable to load appointment" text="Please go back and try again." />
)

const notProvided = 'Not provided'
/**
 * For the times of booking and paying; the scheduled time uses a shorter weekday, since the end
 * time has to fit behind it.
 */
const dayAndTime = 'EEEE, MMM d • h:mm a'

function Details({ appointment }: { appointment: InboxAppointment }) {
  const { client, created_at, end_time, paid } = appointment
  // The status depends on the current time as well as on the appointment, so `now` goes into it
  // below.
  const now = useMinute()
  const financials = computeFinancials(appointment)
  // `paidAmount` fills both the large figure at the top and the box in the summary. That box turns
  // green when the appointment is marked as paid, not as soon as some money has come in. The
  // deposit is green once paid, in the warning colour while it is owed, and plain if there is
  // none.
  const { total, paidAmount, depositAmount, isDepositPaid, balanceDue, services, addOns } = financials
  // Thin lines separate these except after the first and the last: of five, those at places 1, 2
  // and 3 are followed by one.
  const adjustments = adjustmentLines(financials)
  // Decides whether the last service is followed by a thin line. Three services alone have one
  // after places 0 and 1; with add-ons below them, place 2 gets one too, to part the two groups.
  const hasAddOns = addOns.length > 0
  // `format` throws on an invalid date, so `created_at` has to be one that Date can read.
  const booked = format(new Date(created_at), dayAndTime)
  const scheduled = `${format(startOf(appointment), 'EEE, MMM d • h:mm a')} - ${formatDisplayTime(end_time)}`
  const paidAt = paidOn(appointment)
  // The label leads to the message: describeStatus takes it together with the texts prepared
  // above, so the status has to be known first.
  const status = getPrimaryStatus(appointment, now)
  // The payment date is formatted only if there is one, as `format` would throw without it.
  const { message, note } = describeStatus(appointment, status.label, {
    scheduled,
    booked,
    paidOn: paidAt && format(paidAt, dayAndTime),
    balanceDue,
  })
  return (
    <>
      <TitledCard>
        <View>
          <ThemedText type="small">Total Paid</ThemedText>
          <ThemedText style={styles.paid}>{formatMoney(paidAmount)}</ThemedText>
        </View>
        <Fact label="Booked" value={booked} />
        <Fact label="Scheduled" value={scheduled} />
      </TitledCard>

      <TitledCard title="Client Information">
        <Fact label="Name" value={client.full_name || notProvided} />
        <Fact label="Phone" value={client.phone ? formatClientPhone(client.phone) : notProvided} />
        <Fact label="Email" value={client.email || notProvided} />
      </TitledCard>

      <View style={[styles.status, { borderColor: status.color, backgroundColor: status.ground }]}>
        <View style={styles.statusHead}>
          <View style={styles.statusIcon}>
            <Feather name={status.icon} size={16} color={status.color} />
          </View>
          <ThemedText role="heading" type="defaultSemiBold" style={{ color: status.color }}>
            {status.label}
          </ThemedText>
        </View>
        <ThemedText type="label">{message}</ThemedText>
        {note && (
          <ThemedText numberOfLines={2} type="label">
            {note}
          </ThemedText>
        )}
      </View>

      <TitledCard title="Final Summary">
        <View style={styles.boxes}>
          <Box name="Charged" amount={total} />
          <Box name="Paid" amount={paidAmount} color={paid ? Colors.success : undefined} />
          <Box
            name="Deposit"
            amount={depositAmount}
            color={isDepositPaid ? Colors.success : depositAmount > 0 ? Colors.warningDark : undefined}
          />
        </View>
        <Lines
          title="Services"
          lines={services}
          isRuled={place => hasAddOns || place < services.length - 1}
        />
        {hasAddOns && <Lines title="Add-ons" lines={addOns} />}
        <View style={styles.rule} />
        <Lines lines={adjustments} isRuled={place => place > 0 && place < adjustments.length - 1} />
      </TitledCard>
    </>
  )
}

/**
 * Three of these share a row in equal parts, so a long amount shrinks to fit on one line instead
 * of wrapping.
 */
const Box = ({ name, amount, color }: { name: string; amount: Cents; color?: string }) => (
  <View style={styles.box}>
    <ThemedText type="small">{name}</ThemedText>
    <ThemedText adjustsFontSizeToFit numberOfLines={1} type="defaultSemiBold" style={color && { color }}>
      {formatMoney(amount)}
    </ThemedText>
  </View>
)

type LinesProps = {
  title?: string
  lines: SummaryLine[]
  /** Whether a thin line follows the one at this place. */
  isRuled?(place: number): boolean
}

/**
 * A line and the rule after it share one fragment, and so one key. Both are direct children of the
 * column, which puts the same gap around the rule as between the lines. Without `isRuled`, as for
 * the add-ons, no rules are drawn.
 */
const Lines = ({ title, lines, isRuled }: LinesProps) => (
  <View style={styles.lines}>
    {title && (
      <ThemedText type="small" weight="600">
        {title}
      </ThemedText>
    )}
    {lines.map((line, place) => (
      <Fragment key={place}>
        <Line {...line} />
        {isRuled?.(place) && <View style={styles.rule} />}
      </Fragment>
    ))}
  </View>
)

/**
 * Colours for the amount of a line. Each tone a summary line can have needs an entry here.
 */
const toneColors = {
  muted: Colors.textSecondary,
  positive: Colors.success,
  warning: Colors.warningDark,
  danger: Colors.error,
}

/**
 * The tone colours the amount; the label follows only when it is muted, and stays in the normal
 * colour for a warning or a danger. A child line is indented and smaller, which shows that it
 * belongs to the line above.
 */
function Line({ label, meta, amount, icon, tone, isChild }: SummaryLine) {
  // Applied last to both label and amount, so its size and lighter weight win over the weights set
  // on them.
  const size = isChild && styles.childText
  return (
    <View style={[styles.line, isChild && styles.child]}>
      {icon && <Feather name={icon} size={14} color={Colors.textSecondary} />}
      <View style={styles.words}>
        <ThemedText
          numberOfLines={1}
          type="label"
          color={tone === 'muted' ? 'textSecondary' : undefined}
          weight="500"
          style={size}
        >
          {label}
        </ThemedText>
        {meta && (
          <ThemedText numberOfLines={1} type="caption">
            {meta}
          </ThemedText>
        )}
      </View>
      <ThemedText type="label" weight="600" style={[size, tone && { color: toneColors[tone] }]}>
        {formatMoney(amount)}
      </ThemedText>
    </View>
  )
}

/**
 * In `cards`, the shared column comes first, so that the gap and paddings after it win. In `line`,
 * the words take all the free width, which pushes the amounts to the right edge, one below the
 * other.
 */
const styles = StyleSheet.create({
  ground: { backgroundColor: Colors.backgroundTertiary },
  cards: {
    ...column,
    gap: 10,
    paddingHorizontal: 14,
    paddingTop: 10,
  },
  paid: { fontSize: 28, lineHeight: 36, fontWeight: 'bold' },
  status: { gap: spacing.s, padding: 14, borderRadius: radius.m, borderWidth: 1 },
  statusHead: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  statusIcon: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.background,
  },
  boxes: { flexDirection: 'row', gap: spacing.s },
  box: {
    flex: 1,
    padding: spacing.s,
    borderRadius: radius.s,
    backgroundColor: Colors.backgroundTertiary,
  },
  lines: { gap: spacing.s },
  rule: { height: 1, backgroundColor: Colors.borderLight },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  child: { paddingLeft: spacing.l },
  words: { flex: 1 },
  childText: { fontSize: fontSize.small, fontWeight: '400' },
})
