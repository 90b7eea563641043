import type { PortfolioImage } from '@/services/page/portfolio'
import type { ProfileData } from '@/services/page/profile-data'
import { toProfileLink } from '@/utils/page/profile-link'
import { withoutScheme } from '@/utils/typed-link'
import { type BusinessHoursMap, DAYS_OF_WEEK, formatShortTime } from '@/utils/weekly-hours'
import { cityAndState } from '../content/address'

/** All that a business card says. What she hasn't given is null. */
export type BusinessCardData = {
  fullName: string | null
  username: string | null
  avatarUrl: string | null
  jobTitle: string | null
  bio: string | null
  profileLink: string
  /** The link as people read it. */
  displayLink: string
  /** Her city and state, or one of them. */
  businessAddress: string | null
  /** Four at most, the newest first. */
  portfolioImages: Pick<PortfolioImage, 'image_url' | 'caption'>[]
  businessHoursSummary: string | null
}

const toText = (text: string | null | undefined) => text?.trim() || null

export function toCardData(profile: ProfileData, username = profile.username): BusinessCardData {
  const profileLink = toProfileLink(username ?? '')
  return {
    fullName: toText(profile.fullName),
    username: toText(username),
    avatarUrl: profile.avatarUrl,
    jobTitle: toText(profile.jobTitle),
    bio: toText(profile.bio),
    profileLink,
    displayLink: withoutScheme(profileLink),
    businessAddress: profile.businessAddress && toText(cityAndState(profile.businessAddress)),
    portfolioImages: profile.portfolioImages.slice(0, 4),
    businessHoursSummary: profile.businessHours && summarizeHours(profile.businessHours),
  }
}

/** Her first and last open day with the hours of the first, such as "Mon–Fri 9am – 5pm". */
function summarizeHours(week: BusinessHoursMap): string | null {
  const openDays = DAYS_OF_WEEK.filter(day => week[day])
  const [first, last] = [openDays[0], openDays.at(-1)]
  const hours = first && week[first]
  if (!hours || !last) return null
  const days = first === last ? first : `${first.slice(0, 3)}–${last.slice(0, 3)}`
  return `${days} ${toCardTime(hours.start_time)} – ${toCardTime(hours.end_time)}`
}

const toCardTime = (time: string) => formatShortTime(time).replace(' ', '').toLowerCase()

export const toCardName = ({ fullName }: BusinessCardData) => fullName ?? 'Your Name'

export const toCardHandle = ({ username }: BusinessCardData) => `@${username ?? 'username'}`
