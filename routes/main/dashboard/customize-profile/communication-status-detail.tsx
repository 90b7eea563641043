export { CommunicationStatusDetailScreen as default } from '@/components/messages/communication-status-detail'
