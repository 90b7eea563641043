export { VacationHoursScreen as default } from '@/components/time-off/vacation-hours-screen'
