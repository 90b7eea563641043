export { PaymentStack as default } from '@/components/navigation/payment-stack'
