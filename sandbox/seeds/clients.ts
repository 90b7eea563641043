/*
 * Defines the sandbox's clients and writes them to two tables. `people` holds what is particular
 * to a person, and `clients` adds a phone number and an e-mail address derived from place and
 * name. `seedClients` inserts the clients first, because the rows that link them to her need their
 * ids. The ids it returns are looked up by name.
 */
import { idsByName, nth, type Studio } from './shared'

/**
 * `email` can just be null, for a client without an address; left out, the address is made from
 * the name.
 */
type Person<Name = string> = { name: Name; notes?: string; blocked?: boolean; email?: null }

/**
 * `as const` keeps the names as literal types, so a misspelt client fails to compile. The order
 * counts too: a person's place decides the phone number and, among those not blocked, the turn in
 * the calendar.
 */
const people = [
  { name: 'Amara Okafor', notes: 'Sensitive scalp: sulfate-free products only.' },
  { name: 'Beatriz Montenegro', notes: 'Formula: 7N + 7G 1:1, 20 vol, 35 minutes.' },
  { name: 'Chloe Winslow' },
  { name: 'Danielle Foster', notes: 'Prefers the first appointment of the day.' },
  { name: 'Zoë Castellanos' },
  { name: 'Elena Petrova', notes: 'Allergic to latex.' },
  { name: 'Farah Nasser' },
  { name: 'Grace Whitfield', notes: 'Wedding on the second Saturday of next month.' },
  { name: 'Hannah Lindqvist' },
  { name: 'Imani Brooks' },
  { name: 'Jasmine Tran', notes: 'Oat milk in her coffee.' },
  { name: 'Kayla Rutherford' },
  { name: 'Lucia Ferraro' },
  { name: 'Maximiliana Featherstonehaugh-Villanueva' },
  { name: 'Naomi Adler', notes: 'Growing out her bangs: do not cut them, even if she asks.' },
  { name: 'Olivia Prescott' },
  { name: 'Priya Raman' },
  { name: 'Quinn Sutherland', email: null },
  { name: 'Rosa Delgado', notes: 'Brings her daughter along.' },
  { name: 'Samantha Yoon' },
  { name: 'Tessa Marlowe' },
  { name: 'Uma Krishnan' },
  { name: 'Valerie Dubois' },
  { name: 'Willa Hargrove', notes: 'Wears contact lenses: take them out before lashes.' },
  { name: 'Ximena Rojas' },
  { name: 'Yasmin Haddad' },
  { name: 'Trent Maddox', notes: 'Three no-shows in a row.', blocked: true },
  { name: 'Abigail Stone' },
  { name: 'Bianca Moretti' },
  { name: 'Carmen Ibarra' },
  { name: 'Devon Mercer' },
  { name: 'Esther Kimball', notes: 'Quiet appointment, please.' },
  { name: 'Fiona Gallagher-Reed' },
  { name: 'Gabriela Santos' },
  { name: 'Harper Ellison' },
  { name: 'Isabel Navarro' },
  { name: 'Joanna Wren' },
  { name: 'Keiko Matsuda', notes: 'Partial highlights twice a year, gloss in between.' },
  { name: 'Leilani Kealoha' },
  { name: 'Marcus Bell' },
] as const satisfies Person[]

type ClientName = (typeof people)[number]['name']

/**
 * Taken in turn by place, relying on `nth` to start over: place 7 gets 510 and so the number
 * 15105550107.
 */
const areaCodes = ['415', '510', '628', '650', '707', '925']

/**
 * NFD splits an accented letter into the letter and its mark, and the pattern then drops marks and
 * hyphens: 'Zoë' becomes 'zoe'. Names that differ in nothing else would share an address.
 */
const emailOf = (name: string) => {
  const letters = name.normalize('NFD').replace(/[^\w ]/g, '')
  return `${letters.replaceAll(' ', '.').toLowerCase()}@example.com`
}

/** Their numbers end in 555-0100 to 555-0139, which no real person has. */
export const clients = people.map(
  ({ name, notes = '', blocked = false, email }: Person<ClientName>, place) => ({
    name,
    notes,
    blocked,
    phone: `1${nth(areaCodes, place)}${5550100 + place}`,
    email: email === null ? null : emailOf(name),
  }),
)

export type Client = (typeof clients)[number]
/**
 * Has an id for each name in the list, so a lookup by client name needs no check for undefined.
 */
export type ClientIds = Record<ClientName, number>

/** She has added the clients with notes. The others booked online and entered their e-mail address there. */
const isAddedByHer = ({ notes }: Client) => notes !== ''

/**
 * An address goes into one table alone: `client_beautician` for clients she added, `client_info`
 * for the rest. That gives both sources of a reminder's address some data.
 */
export async function seedClients({ server, userId, insert }: Studio) {
  const { data } = await server
    .from('client_info')
    .insert(
      clients.map(client => ({
        full_name: client.name,
        phone_number: client.phone,
        email: isAddedByHer(client) ? null : client.email,
      })),
    )
    .select('name:full_name, id:client_id')
    .throwOnError()
  // Names must be unique, as they are the keys by which ids are found.
  const clientIds = idsByName<ClientName, number>(data)
  await insert(
    'client_beautician',
    clients.map(client => ({
      user_id: userId,
      client: clientIds[client.name],
      full_name: client.name,
      email: isAddedByHer(client) ? client.email : null,
      notes: client.notes,
      blocked: client.blocked,
    })),
  )
  return clientIds
}
