/*
 * Keeps the last menu on the phone and puts it together again, so that it can be recalled without
 * asking the server. `lastMenu` splits a menu into five lists, each with its own entry, and
 * `recall` reads them back along with the block order. What was stored is filtered again on
 * reading, so a damaged entry costs itself and not its list.
 */
import { isRecord } from '@/utils/records'
import { keptUnder, type LastAnswer } from '../backend/last-answer'
import type { AddOnRecord, MembershipRecord, MenuSectionRecord, PackageRecord, ServiceRecord } from './menu'
import { readBlockOrder } from './sections'
import type { Menu } from './whole-menu'

/** Leaves out entries without an id or a name. */
const named = <Entry extends { name: string }>(stored: unknown, id: keyof Entry): Entry[] =>
  Array.isArray(stored)
    ? stored.filter((entry): entry is Entry => isRecord(entry) && Boolean(entry[id as string] && entry.name))
    : []

const lastServices = keptUnder('services', stored => named<ServiceRecord>(stored, 'service_id'))

/**
 * The services inside a package are filtered as well; a package whose `services` is no list gets
 * an empty one.
 */
const lastPackages = keptUnder('packages', stored =>
  named<PackageRecord>(stored, 'package_id').map(one => ({
    ...one,
    services: named<ServiceRecord>(one.services, 'service_id'),
  })),
)

const lastMemberships = keptUnder('memberships', stored => named<MembershipRecord>(stored, 'membership_id'))

const lastSections = keptUnder('menuSections', stored => named<MenuSectionRecord>(stored, 'menu_id'))

/**
 * This list has an entry per user and is wrapped as `{ addOns }`, so reading has to unwrap it
 * first.
 */
const lastAddOns = (userId: string) =>
  keptUnder(
    `addons_cache_${userId}`,
    stored => named<AddOnRecord>(isRecord(stored) ? stored.addOns : undefined, 'id'),
    addOns => ({ addOns }),
  )

/** The phone keeps each list of the menu on its own. If one can't be read, the others still show. */
export const lastMenu = (userId: string): LastAnswer<Menu> => ({
  keep: ({ services, packages, memberships, sections, addOns }) =>
    Promise.all([
      lastServices.keep(services),
      lastPackages.keep(packages),
      lastMemberships.keep(memberships),
      lastSections.keep(sections),
      lastAddOns(userId).keep(addOns),
    ]),
  async recall() {
    // The names go by position and must follow the order of the calls below. The defaults step in
    // where a list comes back undefined.
    const [services = [], packages = [], memberships = [], sections = [], addOns = [], blockOrder] =
      await Promise.all([
        lastServices.recall(),
        lastPackages.recall(),
        lastMemberships.recall(),
        lastSections.recall(),
        lastAddOns(userId).recall(),
        readBlockOrder(),
      ])
    // Memberships, sections or add-ons alone don't make a menu: without a service or a package the
    // result is undefined.
    if (!services.length && !packages.length) return undefined
    // `isStudent` isn't stored but derived: one service that belongs to another user is enough.
    // `schoolPackages` and `addOnIds` aren't kept, so they come back empty.
    return {
      isStudent: services.some(({ user_id }) => user_id !== userId),
      sections,
      services,
      packages,
      schoolPackages: [],
      memberships,
      addOns,
      addOnIds: {},
      blockOrder,
    }
  },
})
