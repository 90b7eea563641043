export { CommunicationStatusScreen as default } from '@/components/messages/communication-status'
