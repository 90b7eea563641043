/*
 * Lists the cards of the profile hub as plain data, grouped into titled sections, each card with
 * the route it leads to. Nothing is computed apart from joining the routes to their common base,
 * so a new card needs just an entry here and a screen at its route.
 */
import type { FeatherName } from '../ui/buttons/button'

/**
 * The id and the title are separate: "business" is titled "Business Info". The title can be
 * reworded freely, while a changed id breaks the parameters that refer to it.
 */
export type ProfileSection = {
  /** The hub's `section` parameter refers to this. */
  id: string
  title: string
  cards: ProfileCard[]
}

/**
 * One entry of a section. Its name needn't match its route: "Tipping" leads to `tips-settings`, so
 * neither can be derived from the other.
 */
type ProfileCard = {
  name: string
  description: string
  /**
   * The type admits only known icon names, so a misspelt one fails the type check.
   */
  icon: FeatherName
  /**
   * A full path from the root. It is a plain string here, so a wrong path passes the type check.
   */
  route: string
  /**
   * Left out where it doesn't apply, which reads as false.
   */
  isNew?: boolean
}

/**
 * Has no slash at its end, because each route adds its own: `${hub}/hours` gives
 * `/main/dashboard/customize-profile/hours`.
 */
const hub = '/main/dashboard/customize-profile'

/** Everything about her business that she can change. */
export const profileSections: ProfileSection[] = [
  {
    id: 'profile',
    title: 'Profile',
    cards: [
      { name: 'Basic Info', description: 'Name, bio & job title', icon: 'user', route: `${hub}/profile` },
      { name: 'Username', description: 'Change your @username', icon: 'at-sign', route: `${hub}/username` },
      { name: 'Portfolio', description: 'Share your work', icon: 'camera', route: `${hub}/portfolio` },
      { name: 'Services', description: 'List your services', icon: 'list', route: `${hub}/services` },
      {
        name: 'Memberships',
        description: 'Manage active subscribers',
        icon: 'users',
        route: `${hub}/memberships`,
      },
      { name: 'Links', description: 'Share your products', icon: 'link', route: `${hub}/links` },
    ],
  },
  {
    id: 'business',
    title: 'Business Info',
    cards: [
      { name: 'Business Address', description: 'Location details', icon: 'map-pin', route: `${hub}/address` },
      { name: 'Business Hours', description: 'Set your schedule', icon: 'clock', route: `${hub}/hours` },
      { name: 'Business Policies', description: 'Set your rules', icon: 'shield', route: `${hub}/policies` },
    ],
  },
  {
    id: 'booking',
    title: 'Booking Customization',
    cards: [
      {
        name: 'Online Booking',
        description: 'Configure client booking',
        icon: 'calendar',
        route: `${hub}/online-booking`,
      },
      {
        name: 'Forms',
        description: 'Ask your clients questions',
        icon: 'file-text',
        route: `${hub}/forms`,
        isNew: true,
      },
    ],
  },
  {
    id: 'communication',
    title: 'Client Communication',
    cards: [
      {
        name: 'Text Balance',
        description: 'Reload & manage your text balance',
        icon: 'message-square',
        route: `${hub}/text-balance`,
      },
      {
        name: 'Text Settings',
        description: 'Text message preferences',
        icon: 'smartphone',
        route: `${hub}/text-settings`,
      },
      {
        name: 'Email & SMS Status',
        description: 'Delivery status & history',
        icon: 'mail',
        route: `${hub}/communication-status`,
      },
    ],
  },
  {
    id: 'payments',
    title: 'Payments',
    cards: [
      {
        name: 'Tipping',
        description: 'Configure client tipping options',
        icon: 'dollar-sign',
        route: `${hub}/tips-settings`,
      },
      {
        name: 'Payment Fees',
        description: 'Manage transaction fees',
        icon: 'credit-card',
        route: `${hub}/transaction-fees`,
      },
    ],
  },
]
