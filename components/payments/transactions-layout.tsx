import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { transactionsHeader } from './transactions-header'

/** All that has moved money, with the details of one payment in a sheet over it. */
export const TransactionsLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={transactionsHeader()} />
    <Stack.Screen name="transaction-details" options={sheet([0.85, 1])} />
  </Stack>
)
