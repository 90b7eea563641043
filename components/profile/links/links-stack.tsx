/*
 * Arranges the list of links and the two sheets for adding and editing in one stack. The plus
 * button in the list's header pushes the create route, which the stack presents as a sheet with
 * the same settings as the edit route.
 */
import { router } from 'expo-router'
import { PlusButton } from '../../ui/buttons/plus-button'
import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { Stack } from '../../ui/screens/stack'
import { sheet } from '../../ui/sheets/sheet-route'

/** The links on her page, with the form that opens over them. */
export const LinksStack = () => (
  <Stack>
    <Stack.Screen name="index" options={header} />
    <Stack.Screen name="link-create" options={sheet([0.85, 1])} />
    <Stack.Screen name="link-edit" options={sheet([0.85, 1])} />
  </Stack>
)

/**
 * Declared after `LinksStack`, which works because the component reads it only when it renders.
 */
const header = buildStackHeaderOptions({
  title: 'Links',
  headerRight: () => (
    <PlusButton
      label="Add a link"
      glass={false}
      onPress={() => router.push('/main/dashboard/customize-profile/links/link-create')}
    />
  ),
})
