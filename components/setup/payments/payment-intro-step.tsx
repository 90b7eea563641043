import { FormHeading } from '../../ui/form-heading'
import { FormScreen } from '../../ui/form-screen'
import { SaveFooter } from '../../ui/save-footer'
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
