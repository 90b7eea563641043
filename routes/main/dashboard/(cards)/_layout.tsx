export { CardsStack as default } from '@/components/navigation/cards-stack'
