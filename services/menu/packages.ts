import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { PackageRecord } from './menu'
import { getPackagesSectionId } from './sections'

/** What she says about a package herself. */
export type PackageFields = Pick<
  PackageRecord,
  'name' | 'description' | 'price' | 'price_type' | 'duration' | 'duration_type'
>

const operation = operationsOf('servicesBackend')

/**
 * After a try whose answer was lost the package may be there already, and is saved again instead of twice:
 * `newestBefore` is the highest `package_id` that she had before the first try.
 */
export const createPackage = (
  userId: string,
  fields: PackageFields,
  serviceIds: number[],
  newestBefore: number,
): Promise<Omit<PackageRecord, 'services'>> =>
  operation('createPackage', { userId }, async () => {
    const { data: made } = await supabase
      .from('packages')
      .select('package_id')
      .eq('user_id', userId)
      .eq('name', fields.name)
      .gt('package_id', newestBefore)
      .limit(1)
      .maybeSingle()
      .throwOnError()
    const menu_id = await getPackagesSectionId(userId)
    const { data: package_id } = await supabase
      .rpc('save_package', {
        p_package_id: made?.package_id,
        p_fields: { ...fields, menu_id },
        p_service_ids: serviceIds,
      })
      .throwOnError()
    return { ...fields, package_id, user_id: userId, menu_id }
  })

/** What isn't given stays as it is stored, its services too. */
export const updatePackage = (
  userId: string,
  packageId: number,
  fields: Partial<PackageFields>,
  serviceIds?: number[],
): Promise<void> =>
  operation('updatePackage', { userId, packageId }, async () => {
    if (serviceIds) {
      await supabase
        .rpc('save_package', { p_package_id: packageId, p_fields: fields, p_service_ids: serviceIds })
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

/** Its services stay. */
export const deletePackage = (userId: string, packageId: number): Promise<void> =>
  operation('deletePackage', { userId, packageId }, async () => {
    await supabase.from('packages').delete().eq('package_id', packageId).eq('user_id', userId).throwOnError()
  })
