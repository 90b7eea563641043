import { router } from 'expo-router'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { AddMenu } from '../ui/layers/add-menu'

export const openClientForm = () => router.push('/main/dashboard/clients/client-create')
export const openContactImport = () => router.push('/main/dashboard/clients/client-import')

/** In a file of its own, because the header is loaded when the app starts and the list isn't. */
export const clientsHeader = {
  ...buildStackHeaderOptions({
    title: 'Clients',
    headerTransparent: false,
    headerRight: () => (
      <AddMenu
        label="Add clients"
        items={[
          { label: 'Add a Client', icon: 'user-plus', onPress: openClientForm },
          { label: 'Import Contacts', icon: 'upload', onPress: openContactImport },
        ]}
      />
    ),
  }),
  headerShadowVisible: false,
}
