export { BookingFormScreen as default } from '@/components/forms/booking-form-screen'
