export { AppointmentRescheduleScreen as default } from '@/components/booking/move/appointment-reschedule-screen'
