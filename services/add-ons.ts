/*
 * Reads and changes a user's add-ons and the links that offer them with her services. `listAddOns`
 * also stores its answer on the phone, where `getLastAddOns` finds it before the next answer
 * arrives. Links live in `service_add_ons`, and `setAssignments` brings them to a wanted state by
 * combining the functions that list, assign and unassign. Failed requests throw, so an empty list
 * means that there was nothing to find.
 */
import { currentUserId } from '@/platform/session'
import { isRecord } from '@/utils/records'
import { client } from './data-client'
import type { Database } from './database.types'
import { cacheEntry, readEntry } from './device-store'
import type { AddOnRecord } from './menu'
import { operationsOf } from './operation'

/**
 * The owner and the place in the order are not among these fields: `createAddOn` adds the owner,
 * and `updateAddOnOrder` sets the places.
 */
export type AddOnFields = Pick<
  Database['api']['Tables']['add_ons']['Insert'],
  'name' | 'description' | 'price_cents' | 'duration_minutes' | 'max_quantity' | 'active'
>

const operation = operationsOf('addOnsService')

const cacheKey = (userId: string) => `addons_cache_${userId}`

/**
 * Throws before a request is sent, so a change by add-on id never goes out without an owner to
 * filter by.
 */
function signedInUser(): string {
  const userId = currentUserId()
  if (!userId) throw new Error('Nobody is signed in.')
  return userId
}

/** All her add-ons, those that clients are not offered too. */
export const listAddOns = (userId: string): Promise<AddOnRecord[]> =>
  operation('listAddOns', { userId }, async () => {
    // Add-ons with the same `order_number` come newest first.
    const { data: addOns } = await client
      .from('add_ons')
      .select('*')
      .eq('user_id', userId)
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    // Reached only after a successful read, so a failed one leaves the previous list in place.
    // `getLastAddOns` expects this wrapping record.
    await cacheEntry(cacheKey(userId), { addOns })
    return addOns
  })

/** The list as it was last loaded, to draw until `listAddOns` answers. */
export async function getLastAddOns(userId: string): Promise<AddOnRecord[]> {
  const entry = await readEntry(cacheKey(userId))
  // A missing or unusable entry gives an empty list.
  return isRecord(entry) && Array.isArray(entry.addOns) ? entry.addOns : []
}

/** The add-ons offered with each service, by its id. A service without any is left out. */
export const listAddOnsByServiceIds = (
  userId: string,
  serviceIds: number[],
): Promise<Record<number, AddOnRecord[]>> =>
  operation('listAddOnsByServiceIds', { userId }, async () => {
    if (!serviceIds.length) return {}
    // Asked by service, since one answer holds at most 1,000 rows and there can be more assignments than that.
    const { data } = await client
      .from('services')
      .select('service_id, links:service_add_ons!inner(add_on:add_ons(*))')
      .in('service_id', serviceIds)
      .eq('links.user_id', userId)
      .throwOnError()
    // The inner join has already dropped services without links, so callers must expect a missing
    // key, not an empty array.
    return Object.fromEntries(
      data.map(({ service_id, links }) => [service_id, links.map(link => link.add_on)]),
    )
  })

export const createAddOn = (userId: string, fields: AddOnFields): Promise<AddOnRecord> =>
  operation('createAddOn', { userId }, async () => {
    // Null and undefined both become 1.
    const { data } = await client
      .from('add_ons')
      .insert({ ...fields, max_quantity: fields.max_quantity ?? 1, user_id: userId })
      .select()
      .single()
      .throwOnError()
    return data
  })

/** Without a `max_quantity` the stored one stays. */
export const updateAddOn = (addOnId: string, fields: AddOnFields): Promise<AddOnRecord> =>
  operation('updateAddOn', { addOnId }, async () => {
    // An undefined value is left out of the JSON that is sent, whereas null would overwrite the
    // stored quantity. If no row has both this id and this owner, `single` makes it an error.
    const { data } = await client
      .from('add_ons')
      .update({ ...fields, max_quantity: fields.max_quantity ?? undefined })
      .eq('id', addOnId)
      .eq('user_id', signedInUser())
      .select()
      .single()
      .throwOnError()
    return data
  })

export const deleteAddOn = (addOnId: string): Promise<void> =>
  operation('deleteAddOn', { addOnId }, async () => {
    // Deleting an add-on that is already gone matches no row and passes without an error.
    await client.from('add_ons').delete().eq('id', addOnId).eq('user_id', signedInUser()).throwOnError()
  })

export const assignAddOnsToService = (userId: string, serviceId: number, addOnIds: string[]): Promise<void> =>
  operation('assignAddOnsToService', { userId, serviceId }, async () => {
    if (!addOnIds.length) return
    const links = addOnIds.map(add_on_id => ({ user_id: userId, service_id: serviceId, add_on_id }))
    // The upsert lets a link that exists already pass, which `setAssignments` relies on, since it
    // sends the whole wanted list.
    await client.from('service_add_ons').upsert(links, { onConflict: 'service_id,add_on_id' }).throwOnError()
  })

export const unassignAddOnsFromService = (
  userId: string,
  serviceId: number,
  addOnIds: string[],
): Promise<void> =>
  operation('unassignAddOnsFromService', { userId, serviceId }, async () => {
    if (!addOnIds.length) return
    await client
      .from('service_add_ons')
      .delete()
      .eq('user_id', userId)
      .eq('service_id', serviceId)
      .in('add_on_id', addOnIds)
      .throwOnError()
  })

/** Offers exactly these add-ons with the service. */
export async function setAssignments(userId: string, serviceId: number, addOnIds: string[]): Promise<void> {
  // A service without add-ons has no key in the answer, hence the default.
  const { [serviceId]: assigned = [] } = await listAddOnsByServiceIds(userId, [serviceId])
  // Adding comes before removing, so a failure in between leaves too many add-ons on offer, not
  // too few. With a and b assigned and b and c wanted, this sends b and c, and then only a is
  // surplus.
  await assignAddOnsToService(userId, serviceId, addOnIds)
  const surplus = assigned.map(({ id }) => id).filter(id => !addOnIds.includes(id))
  await unassignAddOnsFromService(userId, serviceId, surplus)
}

/** All of them get their new place, or none. */
export const updateAddOnOrder = (
  userId: string,
  places: { id: string; order_number: number }[],
): Promise<void> =>
  operation('updateAddOnOrder', { userId }, async () => {
    // The two arrays belong together by position: the first number is for the first id. Both come
    // from `places`, which keeps them equally long and in step.
    await client
      .rpc('set_menu_order', {
        p_kind: 'add_ons',
        p_ids: places.map(({ id }) => id),
        p_numbers: places.map(({ order_number }) => order_number),
      })
      .throwOnError()
  })
