import { writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

export type ServiceRecord = Row<'services'>
export type MenuSectionRecord = Pick<
  Row<'service_sections'>,
  'menu_id' | 'name' | 'order_number' | 'draft_key'
>
export type AddOnRecord = Row<'add_ons'>

/** The order of the list stands for the order number. */
export type PackageRecord = Pick<
  Row<'packages'>,
  | 'package_id'
  | 'user_id'
  | 'name'
  | 'description'
  | 'price'
  | 'price_type'
  | 'duration'
  | 'duration_type'
  | 'menu_id'
  | 'appointment_color'
  | 'use_section_color'
  | 'draft_key'
> & { services: ServiceRecord[] }

export type MembershipRecord = Omit<Row<'subscription_memberships'>, 'created_at'> & {
  services: (Pick<ServiceRecord, 'service_id' | 'name' | 'price' | 'duration'> & { credit_cost?: number })[]
}

const operation = operationsOf('servicesBackend')

/** Has the menu loaded by the caller's two loaders: her own, or for a student the one of her school. */
export const fetchUserData = (
  userId: string,
  setStudentMode: (isStudent: boolean) => void,
  loadServicesAndPackages: (schoolName?: string) => Promise<unknown>,
  loadMenuSections: (schoolName?: string) => Promise<unknown>,
): Promise<void> =>
  operation('fetchUserData', { userId }, async () => {
    const { data: user } = await supabase
      .from('users')
      .select('status, student:students(school_name)')
      .eq('user_id', userId)
      .single()
      .throwOnError()
    const isStudent = user.status === 'Student'
    setStudentMode(isStudent)
    if (!isStudent) {
      await Promise.all([loadServicesAndPackages(), loadMenuSections()])
      return
    }
    const school = user.student?.school_name
    if (!school) throw new Error('This student has no school')
    await Promise.all([loadServicesAndPackages(school), loadMenuSections(school)])
  })

export const packageColumns =
  `package_id, user_id, name, description, price, price_type, duration, duration_type, menu_id,
  appointment_color, use_section_color, draft_key,
  parts:package_services(service:services!inner(*))` as const

type PackageRow = Omit<PackageRecord, 'services'> & { parts: { service: ServiceRecord }[] }

export const toPackage = ({ parts, description, ...row }: PackageRow): PackageRecord => ({
  ...row,
  description: description || null,
  services: parts.map(({ service }) => service),
})

/** Services are those of the school, if one is given; packages are always her own. */
export const fetchServicesAndPackages = (userId: string, schoolName?: string) =>
  operation('fetchServicesAndPackages', { userId }, async () => {
    const [{ data: services }, { data: packageRows }] = await Promise.all([
      supabase
        .from('services')
        .select('*')
        .eq(schoolName ? 'school' : 'user_id', schoolName || userId)
        .order('order_number')
        .order('created_at', { ascending: false })
        .throwOnError(),
      supabase
        .from('packages')
        .select(packageColumns)
        .eq('user_id', userId)
        .order('order_number')
        .order('created_at', { ascending: false })
        .order('id', { referencedTable: 'parts' })
        .throwOnError(),
    ])
    const packages = packageRows.map(toPackage)
    await Promise.all([writeEntry('services', services), writeEntry('packages', packages)])
    return { services, packages, success: true }
  })

export const fetchMenuSections = (userId: string, schoolName?: string): Promise<MenuSectionRecord[]> =>
  operation('fetchMenuSections', { userId }, async () => {
    const { data } = await supabase
      .from('service_sections')
      .select('menu_id, name, order_number, draft_key')
      .eq(schoolName ? 'school_name' : 'user_id', schoolName || userId)
      .order('order_number')
      .throwOnError()
    return data
  })

export const getAddOnsCacheKey = (userId: string) => `addOns_${userId}`

/** The add-ons that clients are offered; `listAddOns` gives the others too. */
export const fetchAddOns = (userId: string): Promise<AddOnRecord[]> =>
  operation('fetchAddOns', { userId }, async () => {
    const { data } = await supabase
      .from('add_ons')
      .select('*')
      .eq('user_id', userId)
      .eq('active', true)
      .neq('name', '')
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    await writeEntry(getAddOnsCacheKey(userId), data)
    return data
  })

export const membershipColumns = `membership_id, user_id, name, description, price, interval, interval_count,
  credits_per_cycle, active, order_number,
  covered:subscription_membership_services(credit_cost, service:services!inner(service_id, name, price, duration))` as const

type MembershipRow = Omit<MembershipRecord, 'services'> & {
  covered: {
    credit_cost: number | null
    service: Omit<MembershipRecord['services'][number], 'credit_cost'>
  }[]
}

export const toMembership = ({ covered, ...row }: MembershipRow): MembershipRecord => ({
  ...row,
  interval: row.interval || 'month',
  interval_count: row.interval_count || 1,
  services: covered.map(({ service, credit_cost }) => ({
    ...service,
    ...(credit_cost !== null && { credit_cost }),
  })),
})

/** Her plans, those that she no longer sells too. */
export const fetchMemberships = (userId: string): Promise<MembershipRecord[]> =>
  operation('fetchMemberships', { userId }, async () => {
    const { data } = await supabase
      .from('subscription_memberships')
      .select(membershipColumns)
      .eq('user_id', userId)
      .neq('name', '')
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    const memberships = data.map(toMembership)
    await writeEntry('memberships', memberships)
    return memberships
  })

/** The names of the packages from which a service has to go before it can be deleted. */
export const getPackagesContainingService = (serviceId: number): Promise<string[]> =>
  operation('getPackagesContainingService', {}, async () => {
    const { data } = await supabase
      .from('packages')
      .select('name, package_services!inner(service_id)')
      .eq('package_services.service_id', serviceId)
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    return data.map(({ name }) => name)
  })

/** What she says about a service herself. */
export type ServiceFields = Pick<
  ServiceRecord,
  'name' | 'description' | 'price' | 'price_type' | 'duration' | 'duration_type' | 'menu_id'
>

/** The same key again changes the service that the first call made. */
export const createService = (
  userId: string,
  fields: ServiceFields,
  draftKey: string,
): Promise<ServiceRecord> =>
  operation('createService', { userId }, async () => {
    const { data: service } = await supabase
      .from('services')
      .upsert({ ...fields, user_id: userId, draft_key: draftKey }, { onConflict: 'user_id,draft_key' })
      .select()
      .single()
      .throwOnError()
    return service
  })

/**
 * Like `createService`, for all of them or none. `unwanted` are the keys of those that she doesn't take: an earlier call
 * may have made them.
 */
export const createServices = (
  userId: string,
  services: (ServiceFields & { draft_key: string })[],
  unwanted: string[],
): Promise<void> =>
  operation('createServices', { userId }, async () => {
    await supabase
      .from('services')
      .upsert(
        services.map(service => ({ ...service, user_id: userId })),
        { onConflict: 'user_id,draft_key' },
      )
      .throwOnError()
    for (const keys of inBatches(unwanted)) {
      await supabase.from('services').delete().eq('user_id', userId).in('draft_key', keys).throwOnError()
    }
  })

/** What isn't given stays as it is stored. */
export const updateService = (
  userId: string,
  serviceId: number,
  fields: Partial<ServiceFields>,
): Promise<void> =>
  operation('updateService', { userId, serviceId }, async () => {
    if (Object.keys(fields).length === 0) return
    await supabase
      .from('services')
      .update(fields)
      .eq('service_id', serviceId)
      .eq('user_id', userId)
      .select('service_id')
      .single()
      .throwOnError()
  })

/** Its bookings stay, and say that the service is unknown. */
export const deleteService = (userId: string, serviceId: number): Promise<void> =>
  operation('deleteService', { userId, serviceId }, async () => {
    await supabase.from('services').delete().eq('service_id', serviceId).eq('user_id', userId).throwOnError()
  })
