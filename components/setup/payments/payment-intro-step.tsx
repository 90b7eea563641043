/*
 * Draws the first step of the payment setup, a heading above the costs, and hands both footer
 * buttons straight to the parent's callbacks.
 */
import { FormHeading } from '../../ui/forms/form-heading'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { Costs } from './costs'

export const PaymentIntroStep = ({ onNext, onBack }: { onNext(): void; onBack(): void }) => (
  <FormScreen footer={<SaveFooter saveText="Next" onSave={onNext} onCancel={onBack} />}>
    <FormHeading
      icon="credit-card"
      title="Set up payments"
      subtitle="Accept credit card payments from your clients securely through Stripe"
    />
    <Costs />
  </FormScreen>
)
