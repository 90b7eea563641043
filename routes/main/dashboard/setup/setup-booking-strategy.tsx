export { BookingStrategyDetailsScreen as default } from '@/components/rules/booking-strategy-details'
