export { BookingDetailsScreen as default } from '@/components/rules/booking-details'
