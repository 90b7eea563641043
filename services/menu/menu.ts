import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

export type ServiceRecord = Row<'services'>
export type MenuSectionRecord = Pick<
  Row<'service_sections'>,
  'menu_id' | 'name' | 'order_number' | 'draft_key'
>
export type AddOnRecord = Row<'add_ons'>

/** It has no order number, since lists of packages are already in order. */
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

export const packageColumns =
  `package_id, user_id, name, description, price, price_type, duration, duration_type, menu_id,
  appointment_color, use_section_color, draft_key,
  parts:package_services(service:services!inner(*))` as const

/** Works with fewer columns, too. */
export const toPackage = <Fields, Service>({
  parts,
  description,
  ...row
}: Fields & { description: string | null; parts: { service: Service }[] }) => ({
  ...row,
  description: description || null,
  services: parts.map(({ service }) => service),
})

/** With a school it returns the services of that school. The packages are always her own. */
export const fetchServicesAndPackages = (userId: string, schoolName?: string) =>
  operation('fetchServicesAndPackages', { userId }, async () => {
    const [{ data: services }, { data: packageRows }] = await Promise.all([
      supabase
        .from('services')
        .select('*')
        .eq(schoolName ? 'school' : 'user_id', schoolName || userId)
        .order('order_number')
        .order('created_at', { ascending: false })
        .order('service_id')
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
    return { services, packages: packageRows.map(toPackage) }
  })

export const fetchSchoolPackages = (userId: string, schoolName: string): Promise<PackageRecord[]> =>
  operation('fetchSchoolPackages', { userId }, async () => {
    const { data } = await supabase
      .from('packages')
      .select(packageColumns)
      .eq('school', schoolName)
      .order('order_number')
      .order('created_at', { ascending: false })
      .order('id', { referencedTable: 'parts' })
      .throwOnError()
    // She may have packages of her own there.
    return data.filter(({ user_id }) => user_id !== userId).map(toPackage)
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

export const membershipColumns = `membership_id, user_id, name, description, price, interval, interval_count,
  credits_per_cycle, active, order_number, terms_members_know,
  covered:subscription_membership_services(credit_cost, service:services!inner(service_id, name, price, duration))` as const

type MembershipRow = Pick<MembershipRecord, 'interval' | 'interval_count'> & {
  covered: {
    credit_cost: number | null
    service: Omit<MembershipRecord['services'][number], 'credit_cost'>
  }[]
}

/** Works with fewer columns, too. */
export const toMembership = <Fields>({
  covered,
  interval,
  interval_count,
  ...row
}: Fields & MembershipRow) => ({
  ...row,
  interval: interval || 'month',
  interval_count: interval_count || 1,
  services: covered.map(({ service, credit_cost }) => ({
    ...service,
    ...(credit_cost !== null && { credit_cost }),
  })),
})

/** A service can only be deleted once it is in none of these packages. */
export const getPackagesContainingService = (userId: string, serviceId: number): Promise<string[]> =>
  operation('getPackagesContainingService', { userId }, async () => {
    const { data } = await supabase
      .from('packages')
      .select('name, package_services!inner(service_id)')
      .eq('user_id', userId)
      .eq('package_services.service_id', serviceId)
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    return data.map(({ name }) => name)
  })

/** Each with whether it is fixed. These are saved together: see `changedFields`. */
export const priceAndLength = [
  ['price', 'price_type'],
  ['duration', 'duration_type'],
] as const

/** What she fills in for a service. */
export type ServiceFields = Pick<
  ServiceRecord,
  'name' | 'description' | 'price' | 'price_type' | 'duration' | 'duration_type' | 'menu_id'
>

/** Calling it again with the same key changes that service instead of adding another. */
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
 * Adds all these services or none. `unwanted` are the draft keys of services that she has taken off the list since an
 * earlier try, which may have added them.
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

/** Fields that aren't given stay as they are. */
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

/** Its bookings stay, with the name, price and length that it had. */
export const deleteService = (userId: string, serviceId: number): Promise<void> =>
  operation('deleteService', { userId, serviceId }, async () => {
    await supabase.from('services').delete().eq('service_id', serviceId).eq('user_id', userId).throwOnError()
  })
