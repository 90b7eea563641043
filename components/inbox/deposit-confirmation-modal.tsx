/*
 * Shows a card with one of two forms: first the question whether to charge the deposit, then, once
 * `link` is set, the payment link to share. It keeps no state: the parent passes `link` and
 * `loading`, carries out the choice in the callbacks and takes the card away. While `loading` is
 * set, a veil with a spinner covers the form and closing is ignored.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { DepositLink } from '@/hooks/data/requests'
import { showAlert } from '@/platform/alert'
import { logAppError } from '@/services/backend/log'
import { type Cents, formatMoney } from '@/utils/money'
import { SwipeCard } from '../appointments/links/swipe-card'
import { Button } from '../ui/buttons/button'
import { LinkField } from '../ui/fields/link-field'
import { ThemedText } from '../ui/text/themed-text'
import { describeLink, titleOf } from './words'

type Props = {
  depositAmount: Cents
  clientName: string
  /** Her choice, while it is being carried out. */
  loading?: 'withDeposit' | 'withoutDeposit'
  /**
   * Its presence alone switches the title and the form.
   */
  link?: DepositLink
  onClose(): void
  /**
   * Called by the "Done" button, which appears only with a link; `onClose` is for dismissing the
   * card.
   */
  onDone(): void
  /**
   * Used by both forms: it charges the deposit in the first, and is behind "Confirm Appointment"
   * beside a link.
   */
  onConfirmWithDeposit(): unknown
  onConfirmWithoutDeposit(): unknown
}

/** Asks whether to charge a deposit when she confirms a request. If the card is declined, it shows a payment link. */
export function DepositConfirmationModal({ link, loading, onClose, ...props }: Props) {
  // `onClose` is taken out before the rest is spread, so the forms can't get round the check on
  // `loading` below.
  return (
    <SwipeCard
      icon="dollar-sign"
      title={link ? titleOf(link) : 'Charge Deposit'}
      dim={0.5}
      closesEitherWay
      // She can't close it while the request is being confirmed.
      onClose={() => !loading && onClose()}
    >
      {link ? (
        <LinkForm link={link} loading={loading} {...props} />
      ) : (
        <ChargeForm loading={loading} {...props} />
      )}
      {loading && (
        <View style={styles.busy}>
          <View style={styles.busyCard}>
            <ActivityIndicator size="large" color={Colors.primary} />
            <ThemedText type="body" weight="700">
              Processing...
            </ThemedText>
          </View>
        </View>
      )}
    </SwipeCard>
  )
}

type FormProps = Omit<Props, 'link' | 'onClose'>

/**
 * Only the button she pressed shows its busy text; the other is disabled, so she can't make both
 * choices at once.
 */
const ChargeForm = ({
  depositAmount,
  clientName,
  loading,
  onConfirmWithDeposit,
  onConfirmWithoutDeposit,
}: FormProps) => (
  <>
    <ThemedText type="paragraph" style={styles.text}>
      Would you like to charge a{' '}
      <ThemedText type="paragraph" color="primary" weight="700">
        {formatMoney(depositAmount)}
      </ThemedText>{' '}
      deposit from{' '}
      <ThemedText type="body" weight="700">
        {clientName}
      </ThemedText>
      ?
    </ThemedText>
    <Button
      icon="credit-card"
      label="Confirm & Charge Deposit"
      busy={loading === 'withDeposit'}
      busyText="Charging..."
      disabled={loading === 'withoutDeposit'}
      onPress={onConfirmWithDeposit}
    />
    <Button
      kind="secondary"
      icon="check"
      label="Confirm Without Deposit"
      busy={loading === 'withoutDeposit'}
      busyText="Confirming..."
      disabled={loading === 'withDeposit'}
      onPress={onConfirmWithoutDeposit}
    />
  </>
)

/** Stands in for the client's name, which is bold. */
const nameMark = '|'

function LinkNews({ link, clientName }: { link: DepositLink; clientName: string }) {
  // The name is put between the two pieces afterwards, so a name that contains the mark does no
  // harm. A text like "sent to | today" gives "sent to " and " today". The mark must occur once in
  // the text, since anything after a second one would be dropped.
  const [before, after] = describeLink(link, nameMark).split(nameMark)
  return (
    <ThemedText type="paragraph" style={styles.text}>
      {before}
      <ThemedText type="body" weight="700">
        {clientName}
      </ThemedText>
      {after}
    </ThemedText>
  )
}

/**
 * When the appointment is confirmed already, "Done" is the primary and only button below the link.
 * Otherwise "Confirm Appointment" comes first and "Done" turns secondary. Here `loading` is
 * compared with undefined, so either choice blocks both buttons.
 */
const LinkForm = ({
  link,
  clientName,
  loading,
  onDone,
  onConfirmWithDeposit,
}: FormProps & { link: DepositLink }) => (
  <>
    <LinkNews link={link} clientName={clientName} />
    <LinkField
      label="Payment link"
      url={link.url}
      onCopied={() => showAlert('Copied', 'Payment link copied to clipboard')}
      onCopyFailed={error => {
        // Not awaited, so she sees the alert without waiting for the log.
        void logAppError(error, 'handleCopyLink', 'DepositConfirmationModal', null)
        showAlert('Error', 'Failed to copy payment link')
      }}
    />
    {!link.isConfirmed && (
      <Button
        label="Confirm Appointment"
        busy={loading !== undefined}
        busyText="Confirming..."
        onPress={onConfirmWithDeposit}
      />
    )}
    <Button
      kind={link.isConfirmed ? 'primary' : 'secondary'}
      label="Done"
      disabled={loading !== undefined}
      onPress={onDone}
    />
  </>
)

/**
 * `busy` fills the card and is rendered after the form, which puts it on top.
 */
const styles = StyleSheet.create({
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.55)',
  },
  busyCard: {
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.background,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
  text: { textAlign: 'center' },
})
