import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

const header = (title: string) =>
  buildStackHeaderOptions({ title, backFallbackPath: '/main/(tabs)/payments' })

/** What the payments tab opens above the tabs. Folders with a stack of their own draw their own headers. */
export const PaymentStack = () => (
  <Stack>
    <Stack.Screen name="add-charge" options={sheet([0.65, 0.85], { opensFullOnPhone: true })} />
    <Stack.Screen name="add-discount" options={sheet([0.5])} />
    <Stack.Screen name="appointment-pay" options={header('Pay')} />
    <Stack.Screen name="payment-options" options={sheet([0.4])} />
    <Stack.Screen name="quick-pay" options={header('Quick Pay')} />
    <Stack.Screen name="settings" options={header('Payment Settings')} />
    <Stack.Screen
      name="tap-to-pay"
      options={sheet([0.6, 0.9], { opensFullOnPhone: true, hasGrabber: false })}
    />
  </Stack>
)
