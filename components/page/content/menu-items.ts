import type { TemplateId } from '@/constants/page/templates'
import type { OfferedAddOn, OfferedMembership, OfferedPackage, OfferedService } from '@/services/page/offers'
import { formatDurationMinutes } from '@/utils/dates'
import { cents, formatMoney, fromDollars, toDollars } from '@/utils/money'

/** Something that clients can book or buy, in the words of a template. A text that there isn't is empty. */
export type MenuItem = {
  kind: 'service' | 'package' | 'membership' | 'addOn'
  /** No other item of any kind has it. */
  key: string
  name: string
  /** "$45.5", "+$15" for an add-on, "$50/m" for a membership. */
  price: string
  /** The price is only a start. */
  varies: boolean
  description: string
  duration: string
  /** What a membership gives: "4 credits • Save $20". */
  summary: string
  /** The services in a package or membership, and the credits that each costs a member. */
  includes: { name: string; credits?: number }[]
}

const durations: Record<TemplateId, (minutes: number) => string> = {
  default: formatDurationMinutes,
  glam: minutes => `${minutes} minutes`,
  minimalist: minutes => `${minutes}m`,
  editorial: minutes => `${minutes} min`,
}

const formatDuration = (minutes: number | null, template: TemplateId) =>
  minutes && minutes > 0 ? durations[template](minutes) : ''

const formatPrice = (dollars: number) => formatMoney(fromDollars(dollars), { short: true })

const textOf = (description: string | null) => (description?.trim() ? description : '')

const plain = { varies: false, duration: '', summary: '', includes: [] }

export const toServiceItem = (service: OfferedService, template: TemplateId): MenuItem => ({
  ...plain,
  kind: 'service',
  key: `service-${service.service_id}`,
  name: service.name,
  price: formatPrice(service.price),
  varies: service.price_type === 'Varies',
  description: textOf(service.description),
  duration: formatDuration(service.duration, template),
})

export const toPackageItem = (one: OfferedPackage, template: TemplateId): MenuItem => ({
  ...plain,
  kind: 'package',
  key: `package-${one.package_id}`,
  name: one.name,
  price: formatPrice(one.price),
  varies: one.price_type === 'Varies',
  description: textOf(one.description),
  duration: formatDuration(one.duration, template),
  includes: one.services.map(({ name }) => ({ name })),
})

export const toAddOnItem = (addOn: OfferedAddOn, template: TemplateId): MenuItem => {
  const duration = formatDuration(addOn.duration_minutes, template)
  return {
    ...plain,
    kind: 'addOn',
    key: `addon-${addOn.id}`,
    name: addOn.name,
    price: `+${formatMoney(cents(addOn.price_cents), { short: true })}`,
    description: textOf(addOn.description),
    duration: duration && `+${duration}`,
  }
}

export const toMembershipItem = (membership: OfferedMembership, template: TemplateId): MenuItem => ({
  ...plain,
  kind: 'membership',
  key: `membership-${membership.membership_id}`,
  name: membership.name,
  price: `${formatPrice(membership.price)}/${{ week: 'w', month: 'm' }[membership.interval] ?? 'y'}`,
  description: textOf(membership.description),
  summary: summarize(membership, template),
  includes: membership.services.map(({ name, credit_cost }) => ({ name, credits: credit_cost })),
})

/** The default template names only what there is. The others always tell the period and the credits. */
function summarize(membership: OfferedMembership, template: TemplateId): string {
  const { interval, interval_count, credits_per_cycle: credits, services } = membership
  const isWhole = template !== 'default'
  const count = interval_count || 1
  const period = count === 1 ? interval : `${count} ${interval}s`
  const worth = services.reduce((sum, { price }) => sum + fromDollars(price), 0)
  const savings = cents(worth - fromDollars(membership.price))
  const parts = [
    isWhole && `Every ${period}`,
    (isWhole || credits > 0) && `${credits} credit${credits === 1 ? '' : 's'}`,
    savings > 0 && `Save $${Math.round(toDollars(savings))}`,
  ]
  return parts.filter(Boolean).join(' • ') || period
}
