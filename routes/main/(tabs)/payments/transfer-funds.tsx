export { TransferFundsScreen as default } from '@/components/payments/transfer-funds-screen'
