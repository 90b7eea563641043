import { randomUUID } from 'expo-crypto'
import { cents, toDollars } from './money'
import { isRecord } from './records'
import { isReserved, isSameName } from './section-name'
import { readMinutes, readPrice } from './typed-amounts'

/** A service read from a picture of her price list. The amounts stay text while she corrects them. */
export type FoundService = {
  draftKey: string
  name: string
  description: string
  /** Empty if the picture shows none. */
  price: string
  /** "Fixed" or "Varies", or empty if the picture doesn't say. */
  priceType: string
  duration: string
  durationType: string
  isSelected: boolean
}

export type FoundSection = { draftKey: string; name: string; services: FoundService[] }

export type PriceList = { sections: FoundSection[]; total: number }

const text = (value: unknown) => (typeof value === 'string' ? value : '')
const amount = (value: unknown) => (typeof value === 'number' && value >= 0 ? String(value) : '')
const type = (value: unknown) => (value === 'Varies' || value === 'Fixed' ? value : '')

/** Turns the reader's answer into a price list; undefined if it isn't one. */
export function toPriceList({ sections, total_services }: Record<string, unknown>): PriceList | undefined {
  if (!Array.isArray(sections)) return undefined
  if (!sections.every(section => isRecord(section) && Array.isArray(section.services))) return undefined
  return {
    total: Number(total_services) || 0,
    sections: sections
      .filter(({ services }) => services.length > 0)
      .map(section => ({
        draftKey: randomUUID(),
        name: text(section.name),
        services: section.services.filter(isRecord).map(
          (service: Record<string, unknown>): FoundService => ({
            draftKey: randomUUID(),
            name: text(service.name),
            description: text(service.description),
            price: amount(service.price),
            priceType: type(service.price_type),
            duration: amount(service.duration),
            durationType: type(service.duration_type),
            isSelected: true,
          }),
        ),
      })),
  }
}

type Section = { menu_id: number; name: string }

/** Services under a reserved or missing heading go into "General". */
const isOwn = (name: string) => name.trim() !== '' && !isReserved(name)

/**
 * The headings that need a new section: she takes a service from them and has no section of that name. Each comes
 * once.
 */
export const missingSections = (found: FoundSection[], sections: Section[]) =>
  found
    .filter(({ name, services }) => isOwn(name) && services.some(({ isSelected }) => isSelected))
    .filter(({ name }, place, wanted) => wanted.findIndex(one => isSameName(one.name, name)) === place)
    .filter(({ name }) => !sections.some(section => isSameName(section.name, name)))
    .map(({ name, draftKey }) => ({ name, draft_key: draftKey }))

/** The selected services, each with the section that has its heading's name. */
export const toServices = (found: FoundSection[], sections: Section[]) =>
  found.flatMap(({ name: heading, services }) => {
    const section = isOwn(heading) ? sections.find(({ name }) => isSameName(name, heading)) : undefined
    return services
      .filter(({ isSelected }) => isSelected)
      .map(({ draftKey, name, description, price, priceType, duration, durationType }) => ({
        draft_key: draftKey,
        name,
        description,
        price: toDollars(readPrice(price).value ?? cents(0)),
        price_type: priceType || 'Fixed',
        duration: readMinutes(duration).value || 60,
        duration_type: durationType || 'Fixed',
        menu_id: section?.menu_id ?? null,
      }))
  })

/** The keys of the services that she leaves out. */
export const unwantedKeys = (found: FoundSection[]): string[] =>
  found.flatMap(({ services }) => services.filter(one => !one.isSelected).map(({ draftKey }) => draftKey))
