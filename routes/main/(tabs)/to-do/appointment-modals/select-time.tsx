export { SelectTimeScreen as default } from '@/components/booking/select-time-screen'
