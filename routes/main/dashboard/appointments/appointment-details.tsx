export { AppointmentDetailsScreen as default } from '@/components/inbox/appointment-details-screen'
