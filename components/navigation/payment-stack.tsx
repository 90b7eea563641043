import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { buildStackHeaderOptions } from '../ui/stack-header'

/** What the payments tab opens above the tabs. A folder with a stack of its own draws its own headers. */
export const PaymentStack = () => (
  <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}>
    <Stack.Screen name="settings" options={buildStackHeaderOptions({ title: 'Payment Settings' })} />
  </Stack>
)
