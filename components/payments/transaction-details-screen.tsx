/*
 * Shows one payment or deposit in a sheet, going from route parameters to a key, from the key to a
 * stored record and from the record to cards. A key that can't be valid is sorted out before any
 * query starts and gets the same empty state as a record that isn't found. The cards follow the
 * record: client and appointment appear only if it has them, and the amounts are split only if
 * there is something to split.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { useLocalSearchParams } from 'expo-router'
import type { ComponentProps, PropsWithChildren } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openIntent } from '@/actions/open-intent'
import { openMail, openPhone } from '@/actions/phone-apps'
import { Colors } from '@/constants/colors'
import { column, radius, spacing, touchSize } from '@/constants/layout'
import { transactionQuery } from '@/hooks/data/payments'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import type { TransactionKey, TransactionRecord } from '@/services/money/transactions'
import { createDateFromParts, formatDisplayTime } from '@/utils/dates'
import { type Cents, formatMoney } from '@/utils/money'
import { formatClientPhone } from '@/utils/phone'
import { isUuid } from '@/utils/records'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { TitledCard } from '../ui/surfaces/titled-card'
import { ThemedText } from '../ui/text/themed-text'
import { getTypeLabel, splitTotal } from './describe-transaction'

/**
 * All are optional, since they come from the route and depend on who opened the screen.
 */
type Params = { paymentId?: string; depositId?: string; id?: string }

/** Finds out which payment or deposit to show. A push message may give a payment's id simply as `id`. */
function keyIn({ paymentId, depositId, id = '' }: Params): TransactionKey | undefined {
  // A deposit id wins if there is one. Otherwise paymentId is used, and `id` only if paymentId is
  // absent, so a route with just `id` opens a payment.
  const key: TransactionKey = depositId
    ? { kind: 'deposit', id: depositId }
    : { kind: 'payment', id: paymentId ?? id }
  // Anything that isn't a UUID ends here as undefined, and the screen shows NotFound without
  // asking the server.
  return isUuid(key.id) ? key : undefined
}

/** The details of a payment, or of a deposit that she is still waiting for. */
export function TransactionDetailsScreen() {
  const key = keyIn(useLocalSearchParams<Params>())
  return (
    <SheetScreen title="Transaction Details" leave={{ label: 'Close', onPress: useLeave() }}>
      {key ? <StoredTransaction {...key} /> : <NotFound />}
    </SheetScreen>
  )
}

const NotFound = () => (
  <EmptyState icon="credit-card" title="Payment not found" text="It may have been removed in the meantime." />
)

/**
 * Its props are the key itself, spread by the screen. A further prop would end up in the object
 * handed to transactionQuery.
 */
function StoredTransaction(key: TransactionKey) {
  // Null means the read finished and found nothing, undefined that there is no answer yet. The
  // data is looked at before the error, so a record already on screen stays there when a later
  // read fails.
  const { data: transaction, error, refetch } = useQuery(transactionQuery(useUserId(), key))
  const { bottom } = useSafeAreaInsets()
  return (
    <ScrollView nestedScrollEnabled contentContainerStyle={[styles.content, { paddingBottom: bottom + 20 }]}>
      {transaction ? (
        <Details transaction={transaction} />
      ) : transaction === null ? (
        <NotFound />
      ) : error ? (
        <LoadFailed error={error} onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </ScrollView>
  )
}

function Details({ transaction }: { transaction: TransactionRecord }) {
  // `paid` decides how the record is read: the total is labelled as paid or requested, and
  // updated_at counts as the time of processing only if it is paid. Otherwise a dash is shown.
  const { paid, updated_at, payment_link, name, service_name, appointment_id } = transaction
  // The name decides on the whole client card, as the spoken labels for calling and mailing are
  // built from it. A phone number without a name is therefore not shown.
  const { client_name, client_phone, client_email } = transaction
  // With a total of 60 dollars, a service of 50 and a tip of 10, the amounts get rows of their
  // own. With 52, 50 and no tip, only the service row is added. If the service equals the total
  // and there is no tip, both are left out, as they would repeat the figure on top.
  const { total, service, tip } = splitTotal(transaction)
  return (
    <>
      <Card>
        <View style={styles.total}>
          <ThemedText type="caption" weight="600" style={styles.totalLabel}>
            {paid ? 'Total Paid' : 'Requested'}
          </ThemedText>
          <ThemedText style={styles.totalAmount}>{formatMoney(total)}</ThemedText>
        </View>
        <View style={styles.line} />
        <Row label="Processed">{paid ? format(updated_at, 'MMM d, yyyy h:mm a') : '—'}</Row>
        <Row label="Payment">{payment_link ? 'Payment Link' : 'Card Payment'}</Row>
        <Row label="Type">{getTypeLabel(transaction)}</Row>
        {(tip > 0 || service !== total) && <Amounts service={service} tip={tip} />}
      </Card>
      <Card title="Service Information">
        <Row label="Service">{name || service_name || 'Payment'}</Row>
      </Card>
      {client_name && (
        <Card title="Client Details">
          <Row label="Name">{client_name}</Row>
          {client_phone && (
            <Row label="Phone">
              <Contact
                icon="phone"
                label={`Call ${client_name}`}
                text={formatClientPhone(client_phone)}
                onPress={() => openPhone(client_phone)}
              />
            </Row>
          )}
          {client_email && (
            <Row label="Email">
              <Contact
                icon="mail"
                label={`Email ${client_name}`}
                text={client_email}
                onPress={() => openMail(client_email)}
              />
            </Row>
          )}
        </Card>
      )}
      {appointment_id && <Visit appointmentId={appointment_id} transaction={transaction} />}
    </>
  )
}

const Amounts = ({ service, tip }: { service: Cents; tip: Cents }) => (
  <>
    <View style={styles.line} />
    <Row label="Service Amount">{formatMoney(service)}</Row>
    {tip > 0 && <Row label="Tip">{formatMoney(tip)}</Row>}
  </>
)

/**
 * The details path is built on the tab's path, and openIntent gets both, so moving the tab means
 * changing only this line.
 */
const toDoTab = '/main/(tabs)/to-do'
const appointmentPath = `${toDoTab}/appointment-modals/appointment-details`

/**
 * Takes the id separately because the caller has already ruled out a missing one, which the record
 * alone would not tell.
 */
function Visit({ appointmentId, transaction }: { appointmentId: number; transaction: TransactionRecord }) {
  // The defaults stand in for times that are undefined. Each time is formatted by itself and
  // replaced by a dash if nothing comes out, so a start without an end still shows the start.
  const { appointment_date, appointment_start = '', appointment_end = '', notes } = transaction
  // Route parameters are text, so the numeric id is converted before it is passed on.
  const open = () =>
    openIntent({
      target: appointmentPath,
      tabTarget: toDoTab,
      params: { appointmentId: String(appointmentId) },
    })
  return (
    <Card
      title="Appointment Details"
      corner={
        <Pressable label="View appointment" haptic hitSlop={10} onPress={open}>
          <ThemedText type="label" color="primary" weight="600">
            View
          </ThemedText>
        </Pressable>
      }
    >
      <Row label="Date">
        {appointment_date ? format(createDateFromParts(appointment_date, ''), 'EEEE, MMMM d, yyyy') : '—'}
      </Row>
      <Row label="Time">
        {[appointment_start, appointment_end].map(time => formatDisplayTime(time) || '—').join(' - ')}
      </Row>
      {notes && (
        <View style={styles.notes}>
          <ThemedText type="hint">Notes</ThemedText>
          <ThemedText selectable type="label">
            {notes}
          </ThemedText>
        </View>
      )}
    </Card>
  )
}

/**
 * The style stands after the spread, so it replaces any style a caller passes and all cards look
 * alike.
 */
const Card = (props: ComponentProps<typeof TitledCard>) => <TitledCard {...props} style={styles.card} />

/**
 * Only a plain string is wrapped in text here. React Native needs text inside a text component, so
 * a caller has to pass either one finished string or a component. Two expressions side by side
 * would arrive as an array and stay unwrapped.
 */
const Row = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.row}>
    <ThemedText type="hint">{label}</ThemedText>
    {typeof children === 'string' ? (
      <ThemedText selectable type="label" weight="500" style={styles.value}>
        {children}
      </ThemedText>
    ) : (
      children
    )}
  </View>
)

/**
 * `label` is what a screen reader says, such as "Call" and the name, while `text` is the number or
 * address on screen.
 */
type ContactProps = { icon: FeatherName; label: string; text: string; onPress(): unknown }

/**
 * Limited to one line and allowed to shrink, so a long email address is cut short instead of
 * pushing the row's label aside.
 */
const Contact = ({ icon, label, text, onPress }: ContactProps) => (
  <Pressable label={label} haptic onPress={onPress} style={styles.contact}>
    <Feather name={icon} size={14} color={Colors.primary} />
    <ThemedText numberOfLines={1} type="label" color="primary" weight="600" style={styles.value}>
      {text}
    </ThemedText>
  </Pressable>
)

/**
 * `flexGrow` lets short content fill the scroll view, which gives the empty, failed and loading
 * states the full height. A contact is at least touchSize high, and since a row sets only a
 * minimum height, it grows to fit.
 */
const styles = StyleSheet.create({
  content: {
    ...column,
    flexGrow: 1,
    gap: spacing.l,
    padding: spacing.l,
  },
  card: { padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  total: { alignItems: 'center', gap: spacing.xs },
  totalLabel: { letterSpacing: 1, textTransform: 'uppercase' },
  totalAmount: { fontSize: 36, lineHeight: 44, fontWeight: '700', color: Colors.textPrimary },
  line: { height: 1, marginVertical: spacing.m, backgroundColor: Colors.borderLight },
  row: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.l,
  },
  value: { flexShrink: 1, textAlign: 'right' },
  contact: {
    flexShrink: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
  },
  notes: { gap: spacing.xs, paddingVertical: spacing.s },
})
