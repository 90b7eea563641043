export { TextBalanceScreen as default } from '@/components/messages/text-balance'
