export { Stack as default } from '@/components/ui/screens/stack'
