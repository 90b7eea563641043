import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { PackageRecord } from './menu'
import { getPackagesSectionId } from './sections'

/** What she fills in for a package. */
export type PackageFields = Pick<
  PackageRecord,
  'name' | 'description' | 'price' | 'price_type' | 'duration' | 'duration_type'
>

const operation = operationsOf('servicesBackend')

/** Calling it again with the same key changes that package instead of adding another. */
export const createPackage = (
  userId: string,
  fields: PackageFields,
  serviceIds: number[],
  draftKey: string,
): Promise<Omit<PackageRecord, 'services'>> =>
  operation('createPackage', { userId }, async () => {
    const menu_id = await getPackagesSectionId(userId)
    const { data: package_id } = await supabase
      .rpc('save_package', {
        p_fields: { ...fields, menu_id, draft_key: draftKey },
        p_service_ids: serviceIds,
      })
      .throwOnError()
    return {
      ...fields,
      package_id,
      user_id: userId,
      menu_id,
      draft_key: draftKey,
      appointment_color: null,
      use_section_color: false,
    }
  })

type ServiceChanges = { added?: number[]; removed?: number[] }

/** Fields that aren't given stay as they are, and so do services that she has added or removed on another phone. */
export const updatePackage = (
  userId: string,
  packageId: number,
  fields: Partial<PackageFields>,
  { added = [], removed = [] }: ServiceChanges = {},
): Promise<void> =>
  operation('updatePackage', { userId, packageId }, async () => {
    if (added.length || removed.length) {
      const { data: parts } = await supabase
        .from('package_services')
        // Those of a school that she has left can't be saved again.
        .select('service_id, services!inner()')
        .eq('package_id', packageId)
        .order('id')
        .throwOnError()
      const kept = parts.map(({ service_id }) => service_id).filter(id => !removed.includes(id))
      await supabase
        .rpc('save_package', {
          p_package_id: packageId,
          p_fields: fields,
          p_service_ids: [...new Set([...kept, ...added])],
        })
        .throwOnError()
      return
    }
    if (Object.keys(fields).length === 0) return
    await supabase
      .from('packages')
      .update(fields)
      .eq('package_id', packageId)
      .eq('user_id', userId)
      .select('package_id')
      .single()
      .throwOnError()
  })

/** The services in it stay on the menu. */
export const deletePackage = (userId: string, packageId: number): Promise<void> =>
  operation('deletePackage', { userId, packageId }, async () => {
    await supabase.from('packages').delete().eq('package_id', packageId).eq('user_id', userId).throwOnError()
  })
