import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { Stack } from '../../ui/screens/stack'
import { sheet } from '../../ui/sheets/sheet-route'

const forms = [
  'service-create',
  'service-addons-picker',
  'addon-create',
  'menu-section-picker',
  'package-create',
  'package-service-picker',
]

/** The menu as a step of the setup. Its forms are the same as in the menu itself. */
export const SetupServicesLayout = () => (
  <Stack>
    <Stack.Screen
      name="index"
      options={buildStackHeaderOptions({
        title: 'Service Menu',
        backFallbackPath: '/main/dashboard/setup',
      })}
    />
    {forms.map(name => (
      <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { isClear: true })} />
    ))}
    <Stack.Screen
      name="service-upload-list"
      options={sheet([0.85, 1], { isClear: true, opensFullOnPhone: true })}
    />
  </Stack>
)
