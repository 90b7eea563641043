import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { transactionsHeader } from './transactions-header'

/** The list of transactions, with a sheet for the details of one payment. */
export const TransactionsLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={transactionsHeader()} />
    <Stack.Screen name="transaction-details" options={sheet([0.85, 1])} />
  </Stack>
)
