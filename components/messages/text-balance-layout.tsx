import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { sheet, sheetLayout } from '../ui/sheets/sheet-route'

/** Her texts, with the sheets on which she buys more. */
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
