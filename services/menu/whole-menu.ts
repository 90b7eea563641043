import { isRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { getLastAddOns, keepAddOns } from './add-ons'
import { getCachedMemberships, getCachedMenuSections, getCachedServicesAndPackages } from './cache'
import {
  type AddOnRecord,
  fetchMenuSections,
  fetchServicesAndPackages,
  getAddOnsCacheKey,
  type MembershipRecord,
  type MenuSectionRecord,
  membershipColumns,
  type PackageRecord,
  packageColumns,
  type ServiceRecord,
  toMembership,
  toPackage,
} from './menu'
import { ensureGeneralSection, migrateServicesToGeneralSection } from './sections'

/** Everything that she sells, each list in her order. */
export type Menu = {
  /** A student works from the services of her school, which she can't change. */
  isStudent: boolean
  sections: MenuSectionRecord[]
  services: ServiceRecord[]
  packages: PackageRecord[]
  memberships: MembershipRecord[]
  /** Those that clients aren't offered, too. */
  addOns: AddOnRecord[]
  /** The ids of the add-ons that are offered with a service, by its id. */
  addOnIds: Record<number, string[]>
  /** The `menu_id`s of the blocks as she last dragged them, on this phone. */
  blockOrder: number[]
}

export type MenuEntry = ServiceRecord | PackageRecord | MembershipRecord | AddOnRecord

export function entryId(entry: MenuEntry): number | string {
  if ('service_id' in entry) return entry.service_id
  if ('package_id' in entry) return entry.package_id
  return 'membership_id' in entry ? entry.membership_id : entry.id
}

/** Puts it in the place of the one with its id, or at the end. */
export function withEntry<Entry extends MenuEntry>(entries: Entry[], entry: Entry): Entry[] {
  const isSame = (one: Entry) => entryId(one) === entryId(entry)
  return entries.some(isSame) ? entries.map(one => (isSame(one) ? entry : one)) : [...entries, entry]
}

const operation = operationsOf('servicesBackend')

export const fetchMenu = (userId: string): Promise<Menu> =>
  operation('fetchMenu', { userId }, async () => {
    const [{ data: user }, blockOrder] = await Promise.all([
      supabase
        .from('users')
        .select(
          `status, student:students(school_name),
           sections:service_sections(menu_id, name, order_number, draft_key),
           services(*, offered:service_add_ons(add_on_id)),
           packages(${packageColumns}),
           memberships:subscription_memberships(${membershipColumns}),
           addOns:add_ons(*)`,
        )
        .eq('user_id', userId)
        .order('order_number', { referencedTable: 'sections' })
        .order('order_number', { referencedTable: 'services' })
        .order('created_at', { referencedTable: 'services', ascending: false })
        .order('order_number', { referencedTable: 'packages' })
        .order('created_at', { referencedTable: 'packages', ascending: false })
        .order('id', { referencedTable: 'packages.parts' })
        .order('order_number', { referencedTable: 'memberships' })
        .order('created_at', { referencedTable: 'memberships', ascending: false })
        .order('order_number', { referencedTable: 'addOns' })
        .order('created_at', { referencedTable: 'addOns', ascending: false })
        .single()
        .throwOnError(),
      readBlockOrder(),
    ])
    const own = {
      packages: user.packages.map(toPackage),
      memberships: user.memberships.map(toMembership),
      addOns: user.addOns,
      addOnIds: Object.fromEntries(
        user.services.map(({ service_id, offered }) => [service_id, offered.map(link => link.add_on_id)]),
      ),
      blockOrder,
    }

    if (user.status === 'Student') {
      const school = user.student?.school_name
      if (!school) throw new Error('This student has no school')
      const [{ services }, sections] = await Promise.all([
        fetchServicesAndPackages(userId, school),
        fetchMenuSections(userId, school),
      ])
      return { ...own, isStudent: true, services, sections }
    }
    const general = user.sections.find(({ name }) => name === 'General')
    // As a deleted section leaves them behind, and new ones begin.
    if (user.services.some(({ menu_id }) => menu_id === null)) {
      const { menu_id } = general ?? (await ensureGeneralSection(userId))
      await migrateServicesToGeneralSection(userId, menu_id)
      if (!general) return fetchMenu(userId)
    }
    const services = user.services.map(
      ({ offered, ...service }): ServiceRecord => ({
        ...service,
        menu_id: service.menu_id ?? general?.menu_id ?? null,
      }),
    )
    return { ...own, isStudent: false, services, sections: user.sections }
  })

async function readBlockOrder(): Promise<number[]> {
  const blocks = await readEntry('sectionOrder')
  if (!Array.isArray(blocks)) return []
  return blocks.map(block => isRecord(block) && block.menu_id).filter(id => typeof id === 'number')
}

/** Leaves copies on the phone: for the next time that the menu opens, and for the preview of her page. */
export async function keepMenu(userId: string, menu: Menu): Promise<void> {
  const { services, packages, memberships, sections, addOns } = menu
  await Promise.all([
    writeEntry('services', services),
    writeEntry('packages', packages),
    writeEntry('menuSections', sections),
    writeEntry('memberships', memberships),
    writeEntry(
      'membershipOrder',
      memberships.map(({ membership_id }) => membership_id),
    ),
    keepAddOns(userId, addOns),
    writeEntry(
      getAddOnsCacheKey(userId),
      addOns.filter(({ active, name }) => active && name),
    ),
  ])
}

/** The menu as this phone last saw it; null when it has seen none. */
export async function getLastMenu(userId: string): Promise<Menu | null> {
  const [{ services, packages }, sections, memberships, addOns, blockOrder] = await Promise.all([
    getCachedServicesAndPackages(),
    getCachedMenuSections(),
    getCachedMemberships(),
    getLastAddOns(userId),
    readBlockOrder(),
  ])
  if (!services.length && !packages.length) return null
  const isStudent = services.some(({ user_id }) => user_id !== userId)
  return { isStudent, sections, services, packages, memberships, addOns, addOnIds: {}, blockOrder }
}
