/*
 * Shows a payment link on a swipeable card that has two states. Until the client has paid, it
 * offers the link for copying and, if the caller wants them, a QR code and a send button. Once
 * `paid` is true, a tick replaces all of that and a timer calls `onClose`. The parent owns
 * `visible`, and the inner component is mounted only while that is true.
 */
import Feather from '@expo/vector-icons/Feather'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { logAppError } from '@/services/backend/log'
import { Button } from '../../ui/buttons/button'
import { LinkField } from '../../ui/fields/link-field'
import { QrCode } from '../../ui/surfaces/qr-code'
import { ThemedText } from '../../ui/text/themed-text'
import { SwipeCard } from './swipe-card'

type Props = {
  visible: boolean
  /** Called when she taps outside the card or swipes it down. */
  onClose(): void
  /** Called when she chooses to send the link to the client. */
  onSend(method: 'text'): unknown
  /**
   * An empty link hides the QR code, but not the link field or the send section.
   */
  paymentUrl: string
  title?: string
  message?: string
  /** True once the client has paid. The card then says so and closes by itself. */
  paid?: boolean
  showSendSection?: boolean
  sendButtonText?: string
  showQrCode?: boolean
}

/** A payment link that she can copy, send, or let the client scan. */
export const PaymentLinkModal = ({ visible, ...link }: Props) => visible && <PaymentLink {...link} />

function PaymentLink({
  onClose,
  onSend,
  paymentUrl,
  title,
  message,
  paid = false,
  showSendSection = true,
  sendButtonText = 'Send To Client',
  showQrCode = true,
}: Omit<Props, 'visible'>) {
  // An effect event calls the newest `onClose` without being a dependency. Otherwise a parent that
  // passes a new function on each render would restart the wait each time.
  const close = useEffectEvent(onClose)
  useEffect(() => {
    if (!paid) return
    const timer = setTimeout(close, 1_200)
    // If she closes the card before the 1,200 ms are over, the pending call is dropped, so
    // `onClose` doesn't run again for a card that has gone.
    return () => clearTimeout(timer)
  }, [paid])

  // This return has to stay below the hooks, which must run in the same order in both states.
  if (paid) {
    return (
      <SwipeCard title="Paid" onClose={onClose}>
        <Feather name="check-circle" size={48} color={Colors.success} style={styles.paid} />
      </SwipeCard>
    )
  }
  return (
    <SwipeCard title={title || 'Payment Link Ready!'} onClose={onClose}>
      {message ? (
        <ThemedText type="hint" style={styles.centred}>
          {message}
        </ThemedText>
      ) : null}
      <LinkField
        label="Payment link"
        url={paymentUrl}
        onCopyFailed={error => {
          // The log isn't awaited, so the toast doesn't wait for it.
          void logAppError(error, 'handleCopy', 'PaymentLinkModal', null, { hasPaymentUrl: true })
          showToast('Failed to copy link')
        }}
      />
      {showQrCode && paymentUrl !== '' && <ScanToPay link={paymentUrl} />}
      {showSendSection && (
        <>
          <View style={styles.divider}>
            <View style={styles.line} />
            <ThemedText type="hint" style={styles.centred}>
              or
            </ThemedText>
            <View style={styles.line} />
          </View>
          <Button icon="send" label={sendButtonText} onPress={() => onSend('text')} style={styles.send} />
        </>
      )}
    </SwipeCard>
  )
}

/**
 * The room is the card's width, nine tenths of the window, less the card's padding on both sides.
 * In a window 360 wide that is 324 minus twice `spacing.l`.
 */
function ScanToPay({ link }: { link: string }) {
  // A long link has more modules than fit on a small phone at full size.
  const room = 0.9 * useWindowDimensions().width - 2 * spacing.l
  return (
    <View style={styles.code}>
      <QrCode
        link={link}
        label="QR code of the payment link"
        moduleSize={7}
        margin={18}
        maxSize={room}
        cornerRadius={radius.l}
      />
      <ThemedText type="hint" style={styles.centred}>
        Scan to pay
      </ThemedText>
    </View>
  )
}

const styles = StyleSheet.create({
  paid: { alignSelf: 'center' },
  centred: { textAlign: 'center' },
  code: {
    alignSelf: 'center',
    alignItems: 'center',
    paddingBottom: spacing.m,
    borderRadius: radius.l,
    backgroundColor: Colors.background,
  },
  divider: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  line: { flex: 1, height: 1, backgroundColor: Colors.border },
  send: { borderRadius: 14, backgroundColor: Colors.success },
})
