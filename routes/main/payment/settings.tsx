export { PaymentSettingsScreen as default } from '@/components/payments/payment-settings-screen'
