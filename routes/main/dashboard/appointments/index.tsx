export { Appointments as default } from '@/components/inbox/appointments'
