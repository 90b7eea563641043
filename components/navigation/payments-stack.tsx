import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

/** Her balance and latest payments, with the sheets that open over them. */
export const PaymentsStack = () => (
  <Stack>
    {/* Named first, because pressing the tab opens the first screen. */}
    <Stack.Screen name="index" />
    <Stack.Screen name="transaction-details" options={sheet([0.85, 1])} />
    <Stack.Screen name="transfer-funds" options={sheet([0.75, 0.95], { opensFullOnPhone: true })} />
  </Stack>
)
