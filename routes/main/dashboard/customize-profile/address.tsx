export { BusinessAddressScreen as default } from '@/components/address/address-screen'
