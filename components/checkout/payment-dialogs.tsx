import { PaymentLinkModal } from '../appointments/links/payment-link-modal'
import { TipSelectionModal } from './tip-selection-modal'
import type { useClientPayment } from './use-client-payment'

/** The dialogs of a payment: one asks for a tip, the other shows the link. */
export const PaymentDialogs = ({ payment }: { payment: ReturnType<typeof useClientPayment> }) => (
  <>
    {payment.tips && (
      <TipSelectionModal
        visible={payment.isAskingForTip}
        settings={payment.tips}
        chargeAmount={payment.due}
        onClose={payment.closeTip}
        onConfirm={payment.confirmTip}
      />
    )}
    <PaymentLinkModal
      visible={payment.link?.isShown ?? false}
      paymentUrl={payment.link?.url ?? ''}
      paid={payment.isPaid}
      showSendSection={/\d/.test(payment.client.phone)}
      onClose={payment.closeLink}
      onSend={payment.sendLink}
    />
  </>
)
