export { AppointmentRequestsScreen as default } from '@/components/inbox/appointment-requests-screen'
