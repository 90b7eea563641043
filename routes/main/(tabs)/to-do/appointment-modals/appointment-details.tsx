export { AppointmentDetails as default } from '@/components/appointments/details/appointment-details'
