import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import {
  type AddOnRecord,
  fetchMenuSections,
  fetchSchoolPackages,
  fetchServicesAndPackages,
  type MembershipRecord,
  type MenuSectionRecord,
  membershipColumns,
  type PackageRecord,
  packageColumns,
  type ServiceRecord,
  toMembership,
  toPackage,
} from './menu'
import { ensureGeneralSection, migrateServicesToGeneralSection, readBlockOrder } from './sections'

/** Everything that she sells, in the order that she has chosen. */
export type Menu = {
  /** A student offers the services of her school, and can't change them. False until she has a school. */
  isStudent: boolean
  sections: MenuSectionRecord[]
  services: ServiceRecord[]
  /** What a student offers herself, beside the services of her school. */
  own?: { sections: MenuSectionRecord[]; services: ServiceRecord[] }
  packages: PackageRecord[]
  /** A student can book these too. Nobody else has any. */
  schoolPackages: PackageRecord[]
  memberships: MembershipRecord[]
  /** Including those that clients aren't offered. */
  addOns: AddOnRecord[]
  /** For each service id, the ids of the add-ons that are offered with it. */
  addOnIds: Record<number, string[]>
  /** The order in which she has dragged the blocks on this phone, as their `menu_id`s. */
  blockOrder: number[]
}

export type MenuEntry = ServiceRecord | PackageRecord | MembershipRecord | AddOnRecord

export function entryId(entry: MenuEntry): number | string {
  if ('service_id' in entry) return entry.service_id
  if ('package_id' in entry) return entry.package_id
  return 'membership_id' in entry ? entry.membership_id : entry.id
}

/** Replaces the entry with the same id, or adds it at the end. */
export function withEntry<Entry extends MenuEntry>(entries: Entry[], entry: Entry): Entry[] {
  const isSame = (one: Entry) => entryId(one) === entryId(entry)
  return entries.some(isSame) ? entries.map(one => (isSame(one) ? entry : one)) : [...entries, entry]
}

/** The ids of those services that she can choose. A student's own aren't among them, and stay wherever they are. */
export const choosableIds = ({ own }: Menu, services: Pick<ServiceRecord, 'service_id'>[]): number[] =>
  services
    .map(({ service_id }) => service_id)
    .filter(id => !own?.services.some(({ service_id }) => service_id === id))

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
        .order('service_id', { referencedTable: 'services' })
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
    const shared = {
      packages: user.packages.map(toPackage),
      memberships: user.memberships.map(toMembership),
      addOns: user.addOns,
      addOnIds: Object.fromEntries(
        user.services.map(({ service_id, offered }) => [service_id, offered.map(link => link.add_on_id)]),
      ),
      blockOrder,
    }
    const general = user.sections.find(({ name }) => name === 'General')
    const ownServices = user.services.map(
      ({ offered, ...service }): ServiceRecord => ({
        ...service,
        menu_id: service.menu_id ?? general?.menu_id ?? null,
      }),
    )

    const school = user.status === 'Student' && user.student?.school_name
    if (school) {
      const [{ services }, schoolPackages, sections] = await Promise.all([
        fetchServicesAndPackages(userId, school),
        fetchSchoolPackages(userId, school),
        fetchMenuSections(userId, school),
      ])
      const own = { services: ownServices, sections: user.sections }
      return { ...shared, isStudent: true, services, schoolPackages, sections, own }
    }
    // New services have no section yet, and deleting a section leaves its services without one.
    if (user.services.some(({ menu_id }) => menu_id === null)) {
      const { menu_id } = general ?? (await ensureGeneralSection(userId))
      await migrateServicesToGeneralSection(userId, menu_id)
      if (!general) return fetchMenu(userId)
    }
    return { ...shared, isStudent: false, services: ownServices, schoolPackages: [], sections: user.sections }
  })
