/*
 * Holds the price list, derives from it what clients can book, and writes it to the database. The
 * constant `menu` is the source of the service names as types, of the flat list `services` and,
 * through `order`, of the price and length of each entry in `orders`. `seedMenu` inserts sections
 * first, then services and packages, then the rows that link them, because each step needs ids
 * from the one before. Those ids are looked up by name, so a name must be unique within its table.
 */
import { randomUUID } from 'node:crypto'
import { idsByName, type Studio } from './shared'

/**
 * `satisfies` checks the entries against this tuple, while `as const` keeps each name as a literal
 * type.
 */
type ServiceEntry = readonly [
  name: string,
  priceDollars: number,
  minutes: number,
  paddingMinutes: number,
  description: string,
]

/**
 * The order of the sections matters: it sets their order number and the color of their services,
 * from 1 for General to 6 for Makeup. Packages take 7.
 */
const menu = {
  General: [
    ['Consultation', 20, 15, 0, 'A first talk about your hair and what you have in mind'],
    ['Bang Trim', 15, 15, 0, ''],
  ],
  'Cut & Style': [
    ['Signature Cut', 85, 60, 15, 'Wash, cut and blow-dry'],
    ['Curly Cut', 105, 75, 15, 'Cut dry, curl by curl, then washed and diffused'],
    ["Men's Cut", 45, 30, 0, 'Scissors or clippers, neck shave included'],
    ["Kids' Cut", 30, 30, 0, 'Up to 12 years'],
    ['Blow-Dry', 50, 45, 0, 'Smooth, wavy or with volume'],
    ['Silk Press', 90, 75, 15, 'Straight and shiny without chemicals'],
  ],
  Color: [
    ['Root Touch-Up', 95, 75, 15, 'Up to an inch of regrowth'],
    ['All-Over Color', 120, 90, 15, 'One shade from roots to ends'],
    ['Partial Highlights', 140, 105, 15, 'Around the face and on the crown'],
    ['Balayage', 210, 150, 15, 'Painted by hand'],
    ['Gloss & Tone', 65, 45, 0, 'Refreshes your color between two appointments'],
  ],
  Treatments: [
    ['Deep Conditioning', 40, 30, 0, 'A warm mask for dry ends'],
    ['Bond Repair', 55, 30, 0, 'For bleached or heat-damaged hair'],
    ['Scalp Facial', 70, 45, 15, 'Exfoliation, steam and massage'],
    ['Keratin Smoothing', 220, 120, 15, 'Three months with less frizz'],
  ],
  'Brows & Lashes': [
    ['Brow Shaping', 30, 15, 0, 'Wax or tweezers'],
    ['Brow Lamination', 75, 45, 0, 'Fuller brows for six weeks, tint included'],
    ['Lash Lift & Tint', 95, 60, 0, 'Your own lashes, curled and darker'],
    ['Classic Lash Set', 130, 105, 15, 'One extension on each lash'],
    ['Lash Fill', 70, 60, 0, 'Within three weeks of your last visit'],
  ],
  Makeup: [
    ['Event Makeup', 110, 60, 0, 'Lashes included'],
    ['Bridal Trial', 150, 90, 15, 'Two looks to choose from; bring a photo of your dress'],
    ['Makeup Lesson', 125, 75, 15, 'With your own products'],
  ],
} as const satisfies Record<string, readonly ServiceEntry[]>

/**
 * The union of all names in the first position of an entry, so that a misspelled service in a
 * plan, package or picture fails the type check.
 */
export type ServiceName = (typeof menu)[keyof typeof menu][number][0]

/**
 * Apart from `section`, the keys are column names, since `seedMenu` spreads the rest into the row.
 */
export const services = Object.entries(menu).flatMap(([section, entries], place) =>
  entries.map(([name, price, duration, padding, description]) => ({
    section,
    name,
    price,
    duration,
    padding,
    description,
    appointment_color: place + 1,
  })),
)

type Offer = { name: string; price: number; duration: number; services: readonly ServiceName[] }

/**
 * Each package costs 15 dollars less than its services do apart, but takes just as long: Fresh
 * Start is 135 instead of 85 + 65 = 150, and lasts 60 + 45 = 105 minutes.
 */
const packages = [
  { name: 'Fresh Start', price: 135, duration: 105, services: ['Signature Cut', 'Gloss & Tone'] },
  { name: 'Brow & Lash Refresh', price: 110, duration: 75, services: ['Brow Shaping', 'Lash Lift & Tint'] },
  { name: 'Night Out', price: 145, duration: 105, services: ['Blow-Dry', 'Event Makeup'] },
] as const satisfies Offer[]

/**
 * Here `services` lists what an add-on can be booked with, not what it contains.
 */
const extras: Offer[] = [
  { name: 'Scalp Massage', price: 15, duration: 15, services: ['Signature Cut', 'Blow-Dry'] },
  { name: 'Extra Toner', price: 25, duration: 15, services: ['Balayage', 'Partial Highlights'] },
  { name: 'Lash Bath', price: 12, duration: 0, services: ['Classic Lash Set', 'Lash Fill'] },
  { name: 'Gem Accents', price: 10, duration: 0, services: ['Event Makeup'] },
]
/**
 * The ids are made here rather than by the database, so an order can carry its add-on before the
 * menu is stored.
 */
const addOns = extras.map(extra => ({ ...extra, id: randomUUID() }))

type PackageName = (typeof packages)[number]['name']

/** What a client books in one go: services, perhaps with an add-on, or a package. */
export type Order = {
  /**
   * Empty when a package is booked; its name then stands in `package`.
   */
  services: readonly ServiceName[]
  addOn?: (typeof addOns)[number]
  package?: PackageName
  priceDollars: number
  /**
   * Without the padding that some services have after them.
   */
  minutes: number
}

/**
 * Adds up the menu entries and the add-on. Signature Cut with Scalp Massage gives 85 + 15 = 100
 * dollars and 60 + 15 = 75 minutes. A name given twice would count once, because the menu is
 * filtered by the names.
 */
function order(names: readonly ServiceName[], addOn?: Order['addOn']): Order {
  const parts = [...services.filter(({ name }) => names.includes(name)), ...(addOn ? [addOn] : [])]
  return {
    services: names,
    addOn,
    priceDollars: parts.reduce((sum, { price }) => sum + price, 0),
    minutes: parts.reduce((sum, { duration }) => sum + duration, 0),
  }
}

/**
 * Services of the section General appear just in combinations, never alone. Each add-on is paired
 * with every service it goes with, and packages keep their own price instead of a sum.
 */
export const orders: Order[] = [
  ...services.filter(({ section }) => section !== 'General').map(({ name }) => order([name])),
  order(['Consultation', 'All-Over Color']),
  order(['Bang Trim', 'Blow-Dry']),
  order(["Men's Cut", 'Brow Shaping']),
  order(["Kids' Cut", 'Signature Cut']),
  ...addOns.flatMap(addOn => addOn.services.map(service => order([service], addOn))),
  ...packages.map(({ name, price, duration }) => ({
    services: [],
    package: name,
    priceDollars: price,
    minutes: duration,
  })),
]

export type MenuIds = Awaited<ReturnType<typeof seedMenu>>

export async function seedMenu({ server, userId: user_id, insert }: Studio) {
  // `id:menu_id` renames the column in the result, which gives `idsByName` the shape it expects.
  // Packages needs a section here although it is not a key of `menu`.
  const sections = await server
    .from('service_sections')
    .insert(
      [...Object.keys(menu), 'Packages', 'Memberships'].map((name, order_number) => ({
        user_id,
        name,
        order_number,
      })),
    )
    .select('name, id:menu_id')
    .throwOnError()
  const sectionIds = idsByName<string, number>(sections.data)

  // The order number runs on through all sections instead of starting again in each.
  const savedServices = await server
    .from('services')
    .insert(
      services.map(({ section, ...service }, place) => ({
        ...service,
        user_id,
        menu_id: sectionIds[section],
        order_number: place + 1,
      })),
    )
    .select('name, id:service_id')
    .throwOnError()
  const serviceIds = idsByName<ServiceName, number>(savedServices.data)

  const savedPackages = await server
    .from('packages')
    .insert(
      packages.map(({ name, price, duration }, place) => ({
        user_id,
        menu_id: sectionIds.Packages,
        name,
        price,
        duration,
        order_number: place + 1,
        appointment_color: 7,
      })),
    )
    .select('name, id:package_id')
    .throwOnError()
  const packageIds = idsByName<PackageName, number>(savedPackages.data)
  await insert(
    'package_services',
    packages.flatMap(({ name, services }) =>
      services.map(service => ({
        user_id,
        package_id: packageIds[name],
        service_id: serviceIds[service],
      })),
    ),
  )

  // Add-ons are stored in cents, unlike services and packages: 15 dollars become 1500.
  await insert(
    'add_ons',
    addOns.map(({ id, name, price, duration }, place) => ({
      id,
      user_id,
      name,
      price_cents: price * 100,
      duration_minutes: duration,
      order_number: place + 1,
    })),
  )
  await insert(
    'service_add_ons',
    addOns.flatMap(({ id, services }) =>
      services.map(service => ({ user_id, add_on_id: id, service_id: serviceIds[service] })),
    ),
  )
  return { services: serviceIds, packages: packageIds }
}
