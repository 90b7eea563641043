/*
 * Puts the client screens in one stack, with the list as its index and the create, details and
 * import screens sharing a single set of sheet options.
 */
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { clientsHeader } from './clients-header'

const overList = sheet([0.85, 1], { isClear: true })

/** The client book, and the sheets that open over it. */
export function ClientsLayout() {
  return (
    <Stack>
      <Stack.Screen name="index" options={clientsHeader} />
      <Stack.Screen name="client-create" options={overList} />
      <Stack.Screen name="client-details" options={overList} />
      <Stack.Screen name="client-import" options={overList} />
    </Stack>
  )
}
