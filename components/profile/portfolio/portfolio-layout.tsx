import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { Stack } from '../../ui/screens/stack'
import { sheet } from '../../ui/sheets/sheet-route'

/** Her photos, with the forms that open over them. */
export const PortfolioLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={buildStackHeaderOptions({ title: 'Portfolio' })} />
    <Stack.Screen name="portfolio-create" options={sheet([0.85, 1], { opensFullOnPhone: true })} />
    <Stack.Screen name="portfolio-edit" options={sheet([0.85, 1], { opensFullOnPhone: true })} />
  </Stack>
)
