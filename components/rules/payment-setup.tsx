import { isBuilt } from '@/constants/screens'
import { PaymentSetupWidget } from '../payments/payment-setup-widget'

/** Leads to setting up payments, if this version of the app has that screen. */
export const PaymentSetup = () => isBuilt('/main/dashboard/setup/setup-payments') && <PaymentSetupWidget />
