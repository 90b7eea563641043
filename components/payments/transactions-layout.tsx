import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { sheet, sheetLayout } from '../ui/sheets/sheet-route'
import { transactionsHeader } from './transactions-header'

/** All that has moved money, with the details of one payment in a sheet over it. */
export const TransactionsLayout = () => (
  <Stack
    screenLayout={sheetLayout}
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}
  >
    <Stack.Screen name="index" options={transactionsHeader()} />
    <Stack.Screen name="transaction-details" options={sheet([0.85, 1])} />
  </Stack>
)
