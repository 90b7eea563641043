/** Nothing stands at the bare address: start-up leads on from here. */
export { Loading as default } from '@/components/ui/states/loading'
