/** The steps of the setup guide, in order. The icons are from the Feather set. */
export const setupTasks = [
  {
    id: 'address',
    title: 'Add business address',
    icon: 'map-pin',
    route: '/main/dashboard/setup/setup-address',
  },
  {
    id: 'hours',
    title: 'Set your business hours',
    icon: 'clock',
    route: '/main/dashboard/setup/setup-hours',
  },
  {
    id: 'services',
    title: 'Set up your service menu',
    icon: 'list',
    route: '/main/dashboard/setup/setup-services',
  },
  {
    id: 'booking',
    title: 'Booking preferences',
    icon: 'calendar',
    route: '/main/dashboard/setup/setup-booking',
  },
  {
    id: 'payments',
    title: 'Set up payments',
    icon: 'credit-card',
    route: '/main/dashboard/setup/setup-payments',
  },
] as const

/**
 * Derived from the list, so it is the union of "address", "hours", "services", "booking" and
 * "payments", and a step added above joins it by itself. This depends on `as const`: without it
 * each id would widen to string, and a misspelt id would pass the compiler. The ids of
 * suggestedTasks don't belong to it. "payments" occurs in both lists but leads to different
 * screens, setup-payments here and transaction-fees there, so an id identifies a task only
 * together with its list.
 */
export type SetupTaskId = (typeof setupTasks)[number]['id']

/** What we suggest after the setup. */
export const suggestedTasks = [
  {
    id: 'clients',
    title: 'Add your first client',
    description: 'Import or manually add existing clients',
    icon: 'users',
    route: '/main/dashboard/clients',
  },
  {
    id: 'portfolio',
    title: 'Add portfolio images',
    description: 'Showcase your best work to attract clients',
    icon: 'image',
    route: '/main/dashboard/customize-profile/portfolio',
  },
  {
    id: 'social',
    title: 'Add social media links',
    description: 'Connect your Instagram and other social accounts',
    icon: 'link',
    route: '/main/dashboard/customize-profile/links',
  },
  {
    id: 'booking-forms',
    title: 'Create a custom booking form',
    description: 'Ask clients for important information before booking',
    icon: 'menu',
    route: '/main/dashboard/customize-profile/forms',
  },
  {
    id: 'policies',
    title: 'Add business policies',
    description: 'Set cancellation and booking policies',
    icon: 'file-text',
    route: '/main/dashboard/customize-profile/policies',
  },
  {
    id: 'payments',
    title: 'Configure payments fees',
    description: 'Choose where to charge fees in your prices',
    icon: 'user',
    route: '/main/dashboard/customize-profile/transaction-fees',
  },
  {
    id: 'appointment',
    title: 'Create your first appointment',
    description: 'Schedule a test appointment to see how it works',
    icon: 'calendar',
    route: '/main/(tabs)/to-do',
  },
] as const
