/*
 * Saves and deletes add-ons and links them to services. Creating and updating share the database
 * function `save_add_on`, which takes the fields and the service links in one call; the update is
 * told apart by `p_add_on_id`. The last two functions work from the other side, changing the links
 * of one service to several add-ons directly in `service_add_ons`.
 */
import { operationsOf } from '../backend/operation'
import { signedInUser } from '../backend/signed-in-user'
import { supabase } from '../backend/supabase'
import type { Database } from '../database.types'
import type { AddOnRecord } from './menu'

export type AddOnFields = Pick<
  Database['api']['Tables']['add_ons']['Insert'],
  'name' | 'description' | 'price_cents' | 'duration_minutes' | 'max_quantity' | 'active'
>

const operation = operationsOf('addOnsService')

/** Calling it again with the same `id` changes that add-on instead of adding another. */
export const createAddOn = (
  userId: string,
  fields: AddOnFields & { id?: string },
  serviceIds: number[] = [],
): Promise<AddOnRecord> =>
  operation('createAddOn', { userId }, async () => {
    // A missing or null `max_quantity` is sent as 1. `userId` goes to `operation` and isn't an
    // argument of the database function.
    const { data } = await supabase
      .rpc('save_add_on', {
        p_fields: { ...fields, max_quantity: fields.max_quantity ?? 1 },
        p_offer_with: serviceIds,
      })
      .throwOnError()
    return data
  })

/** Whatever isn't given stays as it is, including the services with which the add-on is offered. */
export const updateAddOn = (
  addOnId: string,
  fields: Partial<AddOnFields>,
  services: { added?: number[]; removed?: number[] } = {},
): Promise<AddOnRecord> =>
  operation('updateAddOn', { addOnId }, async () => {
    // A null `max_quantity` becomes undefined, which JSON leaves out, so the stored quantity
    // stays. A null `description`, by contrast, is sent as null. `services.added` and
    // `services.removed` are left out in the same way when they aren't given.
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
    // Matching no row is no error, so deleting the same add-on twice succeeds.
    await supabase.from('add_ons').delete().eq('id', addOnId).eq('user_id', signedInUser()).throwOnError()
  })

export const assignAddOnsToService = (userId: string, serviceId: number, addOnIds: string[]): Promise<void> =>
  operation('assignAddOnsToService', { userId, serviceId }, async () => {
    if (!addOnIds.length) return
    const links = addOnIds.map(add_on_id => ({ user_id: userId, service_id: serviceId, add_on_id }))
    // Because of `onConflict`, a pair that is linked already doesn't make the request fail, so the
    // call can be repeated.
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
    // Without add-ons there is nothing to unlink, and the request is spared.
    if (!addOnIds.length) return
    await supabase
      .from('service_add_ons')
      .delete()
      .eq('user_id', userId)
      .eq('service_id', serviceId)
      .in('add_on_id', addOnIds)
      .throwOnError()
  })
