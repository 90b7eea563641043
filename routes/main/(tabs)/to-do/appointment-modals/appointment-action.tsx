export { AppointmentAction as default } from '@/components/appointments/action/appointment-action'
