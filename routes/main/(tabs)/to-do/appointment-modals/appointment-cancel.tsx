export { CancelAppointment as default } from '@/components/appointments/cancel/cancel-appointment'
