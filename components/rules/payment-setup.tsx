import { isBuilt } from '@/constants/screens'
import { PaymentSetupWidget } from '../payments/payment-setup-widget'

/** Leads to setting up payments, as soon as she can do that in the app. */
export const PaymentSetup = () => isBuilt('/main/dashboard/setup/setup-payments') && <PaymentSetupWidget />
