export { TapToPaySheetScreen as default } from '@/components/tap-to-pay/tap-to-pay-sheet-screen'
