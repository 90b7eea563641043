import type { TemplateId } from '@/constants/page/templates'
import { settings } from '@/constants/settings'
import type { BusinessAddress } from '@/services/account/address'

const join = (parts: string[], separator = ', ') =>
  parts
    .map(part => part.trim())
    .filter(Boolean)
    .join(separator)

/** For example "Austin, TX", or the one of them that she has given. */
export const cityAndState = ({ city, state }: Pick<BusinessAddress, 'city' | 'state'>) => join([city, state])

/**
 * Where clients find her, in one or two lines. None if she has no address, or if the template only shows one that has
 * a city and a state.
 */
export function addressLines(address: BusinessAddress | null, template: TemplateId): string[] {
  if (!address) return []
  const { street_address, apartment_suite, city, state, postal_code, hide_street_address } = address
  const needsBoth = template === 'default' || template === 'minimalist'
  if (needsBoth && !(city.trim() && state.trim())) return []
  const isDetailed = template === 'editorial'
  const lines = hide_street_address
    ? [cityAndState(address)]
    : [
        join(isDetailed ? [street_address, apartment_suite] : [street_address]),
        join([city, isDetailed ? join([state, postal_code], ' ') : state]),
      ]
  return lines.filter(Boolean)
}

/** Looks for her address on a map. */
export function toMapLink(lines: string[], template: TemplateId): string {
  const path = template === 'editorial' ? '/maps/search/?api=1&query=' : '/maps?q='
  return `${settings.mapsUrl}${path}${encodeURIComponent(lines.join(', '))}`
}
