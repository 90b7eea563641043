export { PaymentScreen as default } from '@/components/checkout/payment-screen'
