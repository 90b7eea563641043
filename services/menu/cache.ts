import { isRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import {
  type AddOnRecord,
  getAddOnsCacheKey,
  type MembershipRecord,
  type MenuSectionRecord,
  type PackageRecord,
  type ServiceRecord,
} from './menu'

// What the loaders of `menu.ts` left on the phone, so that a screen can draw before they answer again.

/** Several screens write these lists: an entry counts only with an id and a name. */
function named<Entry extends { name: string }>(stored: unknown, id: keyof Entry): Entry[] {
  if (!Array.isArray(stored)) return []
  return stored.filter(
    (entry): entry is Entry => isRecord(entry) && Boolean(entry[id as string] && entry.name),
  )
}

const cachedServices = async () => named<ServiceRecord>(await readEntry('services'), 'service_id')
const cachedPackages = async () => named<PackageRecord>(await readEntry('packages'), 'package_id')

export async function getCachedServicesAndPackages() {
  const [services, packages] = await Promise.all([cachedServices(), cachedPackages()])
  return {
    services,
    packages: packages.map(one => ({ ...one, services: named<ServiceRecord>(one.services, 'service_id') })),
  }
}

export const getCachedAddOns = async (userId: string) =>
  named<AddOnRecord>(await readEntry(getAddOnsCacheKey(userId)), 'id')

export const getCachedMemberships = async () =>
  named<MembershipRecord>(await readEntry('memberships'), 'membership_id')

export const getCachedMenuSections = async () =>
  named<MenuSectionRecord>(await readEntry('menuSections'), 'menu_id')

export const addServiceToCache = async (service: ServiceRecord) =>
  writeEntry('services', [...(await cachedServices()), service])

export const deletePackageFromCache = async (packageId: number) =>
  writeEntry(
    'packages',
    (await cachedPackages()).filter(one => one.package_id !== packageId),
  )
