import { settings } from '@/constants/settings'

/** Where clients find her page. */
export const toProfileLink = (username: string): string =>
  `${settings.publicSiteUrl}/${encodeURIComponent(username)}`

/** What she sends along with her link, a code or a card. */
export const toShareText = (username: string): string =>
  `Check out ${username ? `@${username}` : 'my profile'}: ${toProfileLink(username)}`
