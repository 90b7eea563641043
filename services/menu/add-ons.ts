import { isRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { signedInUser } from '../backend/signed-in-user'
import { supabase } from '../backend/supabase'
import type { Database } from '../database.types'
import type { AddOnRecord } from './menu'
import { setMenuOrder } from './order'

export type AddOnFields = Pick<
  Database['api']['Tables']['add_ons']['Insert'],
  'name' | 'description' | 'price_cents' | 'duration_minutes' | 'max_quantity' | 'active'
>

const operation = operationsOf('addOnsService')

const cacheKey = (userId: string) => `addons_cache_${userId}`

/** All her add-ons, those that clients are not offered too. */
export const listAddOns = (userId: string): Promise<AddOnRecord[]> =>
  operation('listAddOns', { userId }, async () => {
    const { data: addOns } = await supabase
      .from('add_ons')
      .select('*')
      .eq('user_id', userId)
      .order('order_number')
      .order('created_at', { ascending: false })
      .throwOnError()
    await keepAddOns(userId, addOns)
    return addOns
  })

export const keepAddOns = (userId: string, addOns: AddOnRecord[]) => writeEntry(cacheKey(userId), { addOns })

/** The list as it was last loaded, to draw until `listAddOns` answers. */
export async function getLastAddOns(userId: string): Promise<AddOnRecord[]> {
  const entry = await readEntry(cacheKey(userId))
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
    const { data } = await supabase
      .from('services')
      .select('service_id, links:service_add_ons!inner(add_on:add_ons(*))')
      .in('service_id', serviceIds)
      .eq('links.user_id', userId)
      .throwOnError()
    return Object.fromEntries(
      data.map(({ service_id, links }) => [service_id, links.map(link => link.add_on)]),
    )
  })

/** With an `id` that the app has made up, it can be repeated when the answer was lost. */
export const createAddOn = (
  userId: string,
  fields: AddOnFields & { id?: string },
  serviceIds: number[] = [],
): Promise<AddOnRecord> =>
  operation('createAddOn', { userId }, async () => {
    const { data } = await supabase
      .rpc('save_add_on', {
        p_fields: { ...fields, max_quantity: fields.max_quantity ?? 1 },
        p_offer_with: serviceIds,
      })
      .throwOnError()
    return data
  })

/** What isn't given stays as it is stored: columns, and the services with which the add-on is offered. */
export const updateAddOn = (
  addOnId: string,
  fields: Partial<AddOnFields>,
  services: { added?: number[]; removed?: number[] } = {},
): Promise<AddOnRecord> =>
  operation('updateAddOn', { addOnId }, async () => {
    const { data } = await supabase
      .rpc('save_add_on', {
        p_add_on_id: addOnId,
        p_fields: { ...fields, max_quantity: fields.max_quantity ?? undefined },
        p_offer_with: services.added,
        p_withdraw_from: services.removed,
      })
      .throwOnError()
    return data
  })

export const deleteAddOn = (addOnId: string): Promise<void> =>
  operation('deleteAddOn', { addOnId }, async () => {
    await supabase.from('add_ons').delete().eq('id', addOnId).eq('user_id', signedInUser()).throwOnError()
  })

export const assignAddOnsToService = (userId: string, serviceId: number, addOnIds: string[]): Promise<void> =>
  operation('assignAddOnsToService', { userId, serviceId }, async () => {
    if (!addOnIds.length) return
    const links = addOnIds.map(add_on_id => ({ user_id: userId, service_id: serviceId, add_on_id }))
    await supabase
      .from('service_add_ons')
      .upsert(links, { onConflict: 'service_id,add_on_id' })
      .throwOnError()
  })

export const unassignAddOnsFromService = (
  userId: string,
  serviceId: number,
  addOnIds: string[],
): Promise<void> =>
  operation('unassignAddOnsFromService', { userId, serviceId }, async () => {
    if (!addOnIds.length) return
    await supabase
      .from('service_add_ons')
      .delete()
      .eq('user_id', userId)
      .eq('service_id', serviceId)
      .in('add_on_id', addOnIds)
      .throwOnError()
  })

/** Offers exactly these add-ons with the service. */
export async function setAssignments(userId: string, serviceId: number, addOnIds: string[]): Promise<void> {
  const { [serviceId]: addOns = [] } = await listAddOnsByServiceIds(userId, [serviceId])
  const assigned = addOns.map(({ id }) => id)
  await assignAddOnsToService(
    userId,
    serviceId,
    addOnIds.filter(id => !assigned.includes(id)),
  )
  await unassignAddOnsFromService(
    userId,
    serviceId,
    assigned.filter(id => !addOnIds.includes(id)),
  )
}

export const updateAddOnOrder = (
  userId: string,
  places: { id: string; order_number: number }[],
): Promise<void> =>
  setMenuOrder(
    userId,
    'addOns',
    places.map(({ id, order_number }) => [id, order_number]),
  )
