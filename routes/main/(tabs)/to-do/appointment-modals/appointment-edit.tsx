export { AppointmentEditScreen as default } from '@/components/booking/edit/appointment-edit-screen'
