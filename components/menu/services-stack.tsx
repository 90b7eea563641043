/*
 * Declares the screens of the menu as one stack: the list itself under the services header, and
 * its forms as sheets with shared options.
 */
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { servicesHeader } from './list/services-header'

/**
 * The upload form is declared separately because it alone adds opensFullOnPhone; listing it here
 * too would declare it twice.
 */
const forms = [
  'service-create',
  'service-details',
  'service-addons-picker',
  'menu-section-picker',
  'package-create',
  'package-edit',
  'membership-create',
  'membership-edit',
  'addon-create',
  'addon-edit',
  'package-service-picker',
]

/** Her menu, and the forms that open over it. */
export function ServicesStack() {
  return (
    <Stack>
      <Stack.Screen name="index" options={servicesHeader} />
      {forms.map(name => (
        <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { isClear: true })} />
      ))}
      <Stack.Screen
        name="service-upload-list"
        options={sheet([0.85, 1], { isClear: true, opensFullOnPhone: true })}
      />
    </Stack>
  )
}
