export { AddChargeScreen as default } from '@/components/checkout/add-charge-screen'
