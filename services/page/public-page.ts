/*
 * Fetches the public JSON of a professional's page and converts it to the profile data and
 * template settings that the app draws a page from. `fetchPublicPage` makes the request, and
 * `toPublicPage` reshapes the record into the parts that `toProfileData` takes. The design takes a
 * separate path through `toTemplateSettings`.
 */
import { settings } from '@/constants/settings'
import { type BusinessHoursMap, DAYS_OF_WEEK, type DayHours } from '@/utils/weekly-hours'
import { type BusinessAddress, defaultAddress } from '../account/address'
import { operationsOf } from '../backend/operation'
import { request } from '../backend/request'
import type { Row } from '../backend/supabase'
import { toMembership, toPackage } from '../menu/menu'
import type { DesignFields } from './design'
import { getFirstDesign } from './first-design'
import type { ProfileLink } from './links'
import type { OfferedMembership, OfferedPackage, Offers } from './offers'
import type { PortfolioImage } from './portfolio'
import { type PolicyTexts, type ProfileData, type ProfileParts, toProfileData } from './profile-data'
import { type TemplateSettings, toTemplateSettings } from './template-settings'

/** What the server tells everybody about a professional. */
type PublicRecord = Pick<Row<'users'>, 'username' | 'full_name' | 'bio' | 'avatar_url' | 'theme_id'> & {
  professional: { job_title: string | null } | null
  /** Null until she has opened her page for the first time. */
  design: DesignFields | null
  links: ProfileLink[]
  portfolio_images: PortfolioImage[]
  sections: Offers['menuSections']
  services: Offers['services']
  /**
   * Services come wrapped in join rows here and below; `toPackage` and `toMembership` convert them
   * to the shapes that the offers use.
   */
  packages: (Omit<OfferedPackage, 'services'> & {
    parts: { service: OfferedPackage['services'][number] }[]
  })[]
  memberships: (Omit<OfferedMembership, 'services'> & {
    covered: { credit_cost: number | null; service: OfferedMembership['services'][number] }[]
  })[]
  /**
   * These still carry `active`; `toProfileData` drops the inactive ones.
   */
  add_ons: ProfileParts['menu']['addOns']
  /** Days that she is closed aren't there. */
  hours: (DayHours & { day_of_week: string })[]
  policies: { [Name in keyof PolicyTexts]: string | null } | null
  address: Omit<BusinessAddress, 'country'> | null
}

type PublicPage = { profileData: ProfileData; templateSettings: TemplateSettings }

const operation = operationsOf('publicPage')

/** Her page as her clients see it. Nobody has to be signed in. */
export const fetchPublicPage = (username: string): Promise<PublicPage> =>
  operation('fetchPublicPage', {}, async () => {
    // Encoding keeps the name within one path segment: "a/b" is requested as "a%2Fb.json".
    const answer = await request(`${settings.publicSiteUrl}/${encodeURIComponent(username)}.json`)
    return toPublicPage((await answer.json()) as PublicRecord)
  })

/**
 * Policies are taken out of the record because their nulls have to become empty strings, also when
 * there are no policies at all. The address is laid over the default one, which supplies the
 * country that the record lacks; a null address changes nothing.
 */
function toPublicPage({ policies, ...record }: PublicRecord): PublicPage {
  const profileData = toProfileData({
    user: record,
    jobTitle: record.professional?.job_title ?? null,
    portfolioImages: record.portfolio_images,
    links: record.links,
    menu: {
      sections: record.sections,
      services: record.services,
      packages: record.packages.map(toPackage),
      memberships: record.memberships.map(toMembership),
      addOns: record.add_ons,
    },
    address: { ...defaultAddress, ...record.address },
    hours: toWeek(record.hours),
    policies: {
      late_policy: policies?.late_policy ?? '',
      cancellation_policy: policies?.cancellation_policy ?? '',
      no_show_policy: policies?.no_show_policy ?? '',
      deposit_policy: policies?.deposit_policy ?? '',
    },
  })
  // Only a missing design falls back to her theme. Without a theme either, `getFirstDesign`
  // returns no fields and `toTemplateSettings` fills in the usual ones.
  const design = record.design ?? getFirstDesign(record.theme_id)
  return { profileData, templateSettings: toTemplateSettings(design) }
}

/**
 * Puts null on the days that are missing, so every weekday has a key. An empty list gives seven
 * nulls, which `toProfileData` then reads as no opening hours.
 */
const toWeek = (hours: PublicRecord['hours']) =>
  Object.fromEntries(
    DAYS_OF_WEEK.map(day => [day, hours.find(({ day_of_week }) => day_of_week === day) ?? null]),
  ) as BusinessHoursMap
