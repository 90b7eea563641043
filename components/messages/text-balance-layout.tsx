import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { sheet, sheetLayout } from '../ui/sheets/sheet-route'

/** Her text balance, with the sheets for topping it up. */
export const TextBalanceLayout = () => (
  <Stack
    screenLayout={sheetLayout}
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}
  >
    <Stack.Screen name="index" />
    <Stack.Screen name="reload-modal" options={sheet([0.45, 0.75])} />
    <Stack.Screen name="auto-reload-modal" options={sheet([0.6, 0.9])} />
  </Stack>
)
