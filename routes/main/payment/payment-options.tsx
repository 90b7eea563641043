export { PaymentOptionsScreen as default } from '@/components/checkout/payment-options-screen'
