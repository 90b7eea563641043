export { OnlineBookingScreen as default } from '@/components/rules/online-booking'
