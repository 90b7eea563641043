/*
 * Fills in a `PaymentLinkModal` for a charge that failed: the kind of charge picks the title, the
 * state of the e-mail becomes a sentence of the message, and the send section appears if a text
 * can be sent. Without `failedChargeInfo` it has a general title, an empty link and no word on the
 * e-mail.
 */
import type { ChargeKind, FailedCharge } from '@/services/appointments/charges'
import { type Cents, cents } from '@/utils/money'
import { textsLeft } from '@/utils/texts'
import { PaymentLinkModal } from './payment-link-modal'

type FailedChargeInfo = Pick<FailedCharge, 'paymentUrl' | 'emailSent' | 'emailSkipped' | 'emailError'> & {
  context: ChargeKind
}

type Props = {
  visible: boolean
  onClose(): void
  onSendText(): unknown
  failedChargeInfo?: FailedChargeInfo
  clientPhone?: string
  smsEnabled: boolean
  smsFeePaymentsEnabled: boolean
  textBalance?: Cents
}

const titles: Record<ChargeKind, string> = {
  deposit: 'Deposit Charge Failed',
  'no-show': 'No-Show Fee Charge Failed',
  'late-cancellation': 'Late Cancellation Fee Charge Failed',
}

/** Whether the e-mail with the link was sent. */
function emailNews({ emailSent, emailSkipped, emailError }: FailedChargeInfo): string {
  // The order matters: a sent e-mail wins over the other flags, and a skipped one over an error,
  // so exactly one sentence comes out for any combination.
  if (emailSent) return 'We sent an email to your client asking them to pay.'
  if (emailSkipped) return 'Email was skipped for this attempt.'
  if (emailError) return `Email could not be sent (${emailError}).`
  return 'Email status could not be confirmed.'
}

/** Tells her that a client's card was not charged, and gives her a link for paying instead. */
export function ChargeFailedModal({
  visible,
  onClose,
  onSendText,
  failedChargeInfo: failed,
  clientPhone,
  smsEnabled,
  smsFeePaymentsEnabled,
  textBalance = cents(0),
}: Props) {
  // `clientPhone` may be undefined or empty, and `&&` then passes that value on, which is why
  // `Boolean` wraps it below.
  const canText = clientPhone && smsEnabled && smsFeePaymentsEnabled && textsLeft(textBalance) > 0
  return (
    <PaymentLinkModal
      visible={visible}
      onClose={onClose}
      onSend={onSendText}
      paymentUrl={failed?.paymentUrl ?? ''}
      title={failed ? titles[failed.context] : 'Charge Failed'}
      message={[
        'Charge did not complete.',
        failed && emailNews(failed),
        'You can also copy the payment link below.',
      ]
        .filter(Boolean)
        .join(' ')}
      showQrCode={false}
      showSendSection={Boolean(canText && failed?.paymentUrl)}
      sendButtonText="Would you like to send a text as well?"
    />
  )
}
