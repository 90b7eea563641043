export { SetupBooking as default } from '@/components/setup/setup-booking'
