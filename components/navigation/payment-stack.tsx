import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { sheet, sheetLayout } from '../ui/sheet-route'
import { buildStackHeaderOptions } from '../ui/stack-header'

/** What the payments tab opens above the tabs. A folder with a stack of its own draws its own headers. */
export const PaymentStack = () => (
  <Stack
    screenLayout={sheetLayout}
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}
  >
    <Stack.Screen name="settings" options={buildStackHeaderOptions({ title: 'Payment Settings' })} />
    <Stack.Screen name="tap-to-pay" options={sheet([0.6, 0.9])} />
  </Stack>
)
