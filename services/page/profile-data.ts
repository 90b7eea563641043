import type { BusinessHoursMap } from '@/utils/weekly-hours'
import type { BusinessAddress } from '../account/address'
import type { Row } from '../backend/supabase'
import type { BusinessPolicies } from '../rules/policies'
import type { ProfileLink } from './links'
import type { Offers } from './offers'
import type { PortfolioImage } from './portfolio'

export type PolicyTexts = Pick<
  BusinessPolicies,
  'late_policy' | 'cancellation_policy' | 'no_show_policy' | 'deposit_policy'
>

/** All that her page shows. */
export type ProfileData = Offers & {
  username: string | null
  avatarUrl: string | null
  fullName: string | null
  jobTitle: string | null
  bio: string | null
  /** The newest first. */
  portfolioImages: PortfolioImage[]
  links: ProfileLink[]
  businessAddress: BusinessAddress | null
  /** Null if she has no opening hours at all. */
  businessHours: BusinessHoursMap | null
  policies: PolicyTexts | null
}

/** What the record is put together from. Each part is read on its own. */
export type ProfileParts = {
  user: Pick<Row<'users'>, 'username' | 'avatar_url' | 'full_name' | 'bio'> | null
  jobTitle: string | null
  portfolioImages: PortfolioImage[]
  links: ProfileLink[]
  menu: Pick<Offers, 'services' | 'packages' | 'memberships'> & {
    sections: Offers['menuSections']
    addOns: (Offers['addOns'][number] & { active: boolean })[]
    /** What a student offers herself, beside the services of her school. */
    own?: { sections: Offers['menuSections']; services: Offers['services'] }
  }
  address: BusinessAddress
  hours: BusinessHoursMap
  policies: PolicyTexts
}

/** A part that is missing leaves its fields empty. */
export function toProfileData(parts: Partial<ProfileParts>): ProfileData {
  const { user, menu, address, hours, policies } = parts
  // A student's page shows what she offers herself, not what her school does.
  const { services, sections } = menu?.own ?? menu ?? {}
  return {
    username: user?.username ?? null,
    avatarUrl: user?.avatar_url?.trim() || null,
    fullName: user?.full_name ?? null,
    jobTitle: parts.jobTitle ?? null,
    bio: user?.bio ?? null,
    portfolioImages: parts.portfolioImages ?? [],
    links: parts.links ?? [],
    packages: menu?.packages ?? [],
    services: services ?? [],
    addOns: menu?.addOns.filter(({ active }) => active) ?? [],
    memberships: menu?.memberships ?? [],
    menuSections: sections ?? [],
    businessAddress: address && hasText(address) ? address : null,
    businessHours: hours && Object.values(hours).some(Boolean) ? hours : null,
    policies: policies ?? null,
  }
}

const hasText = (address: BusinessAddress) =>
  Object.values(address).some(field => typeof field === 'string' && field.trim() !== '')
