import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

/** Her text balance, with the sheets for topping it up. */
export const TextBalanceLayout = () => (
  <Stack>
    <Stack.Screen name="index" />
    <Stack.Screen name="reload-modal" options={sheet([0.45, 0.75])} />
    <Stack.Screen name="auto-reload-modal" options={sheet([0.6, 0.9])} />
  </Stack>
)
