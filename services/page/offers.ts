import type {
  AddOnRecord,
  MembershipRecord,
  MenuSectionRecord,
  PackageRecord,
  ServiceRecord,
} from '../menu/menu'

type Offered = 'name' | 'description' | 'price'
type Timed = Offered | 'price_type' | 'duration' | 'menu_id'

export type OfferedService = Pick<ServiceRecord, 'service_id' | Timed>
export type OfferedPackage = Pick<PackageRecord, 'package_id' | Timed> & {
  services: Pick<ServiceRecord, 'service_id' | 'name' | 'price'>[]
}
export type OfferedMembership = Pick<
  MembershipRecord,
  'membership_id' | Offered | 'interval' | 'interval_count' | 'credits_per_cycle' | 'services'
>
export type OfferedAddOn = Pick<
  AddOnRecord,
  'id' | 'name' | 'description' | 'price_cents' | 'duration_minutes'
>

/** The part of her menu that clients may know, each list in the order that she has chosen. */
export type Offers = {
  services: OfferedService[]
  packages: OfferedPackage[]
  memberships: OfferedMembership[]
  /** Those that clients are offered. */
  addOns: OfferedAddOn[]
  menuSections: Pick<MenuSectionRecord, 'menu_id' | 'name' | 'order_number'>[]
}
