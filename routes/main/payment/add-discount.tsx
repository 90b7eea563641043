export { AddDiscountScreen as default } from '@/components/checkout/add-discount-screen'
