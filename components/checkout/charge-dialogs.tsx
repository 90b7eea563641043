import { PaymentLinkModal } from '../appointments/links/payment-link-modal'
import { TipSelectionModal } from './tip-selection-modal'
import type { useCharge } from './use-charge'

/** What opens on the way to a payment: the tip, and the link to send. */
export const ChargeDialogs = ({ charge }: { charge: ReturnType<typeof useCharge> }) => (
  <>
    {charge.tips && (
      <TipSelectionModal
        visible={charge.isAskingForTip}
        settings={charge.tips}
        chargeAmount={charge.due}
        onClose={charge.closeTip}
        onConfirm={charge.confirmTip}
      />
    )}
    <PaymentLinkModal
      visible={charge.link?.isShown ?? false}
      paymentUrl={charge.link?.url ?? ''}
      paid={charge.isPaid}
      showSendSection={/\d/.test(charge.client.phone)}
      onClose={charge.closeLink}
      onSend={charge.sendLink}
    />
  </>
)
