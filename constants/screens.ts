/** The screens that exist so far, by address. What would lead elsewhere isn't shown, or opens something near it. */
export const screens = [
  '/main/(tabs)/dashboard',
  '/main/(tabs)/to-do',
  '/main/(tabs)/to-do/appointment-modals/appointment-add',
  '/main/(tabs)/to-do/appointment-modals/client-details',
  '/main/(tabs)/to-do/appointment-modals/select-time',
  '/main/dashboard/(cards)/settings',
  '/main/dashboard/clients',
  '/main/dashboard/clients/client-create',
  '/main/dashboard/clients/client-details',
  '/main/dashboard/clients/client-import',
  '/main/dashboard/customize-profile',
  '/main/dashboard/customize-profile/services',
  '/main/dashboard/customize-profile/services/addon-create',
  '/main/dashboard/customize-profile/services/addon-edit',
  '/main/dashboard/customize-profile/services/menu-section-picker',
  '/main/dashboard/customize-profile/services/package-create',
  '/main/dashboard/customize-profile/services/package-edit',
  '/main/dashboard/customize-profile/services/package-service-picker',
  '/main/dashboard/customize-profile/services/service-addons-picker',
  '/main/dashboard/customize-profile/services/service-create',
  '/main/dashboard/customize-profile/services/service-details',
  '/main/dashboard/customize-profile/services/service-upload-list',
  '/main/dashboard/customize-profile/transaction-fees',
  '/main/dashboard/notifications',
]

/**
 * Compares the whole string, so the path must be written as in the list, with its group names in
 * brackets and without a query or a closing slash. "/main/dashboard/clients" gives true,
 * "/main/dashboard/clients?id=5" and "/main/dashboard/setup/setup-hours" give false. The list is
 * left as plain strings on purpose of this call: with `as const`, includes would accept only the
 * listed addresses and refuse an arbitrary string.
 */
export const isBuilt = (path: string): boolean => screens.includes(path)
