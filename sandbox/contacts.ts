import { Hono } from 'hono'
import { clients } from './seeds/clients'

/** The American numbers are 555-0141 and above, which no real person has. */
const others = [
  ['Aaliyah Bennett', '(415) 555-0141', 'aaliyah.bennett@example.com'],
  ['Brooke Callahan', '+1 510-555-0142'],
  ['Camila Duarte', '628.555.0143', 'camila@example.com'],
  ['Dentist', '(415) 555-0144'],
  ['Élodie Marchand', '650 555 0145'],
  ['Freya Nielsen', '+45 12 34 56 78'],
  ['Giulia Conti', undefined, 'giulia.conti@example.com'],
  ['Hope Anderson-Fitzgerald from the Thursday yoga class', '7075550147'],
  ['Ingrid Solheim', '(925) 555-0148'],
  ['Jade Thornton', '1 (415) 555-0149'],
  ['Kiara Simmons', '(510) 555-0150', 'kiara.simmons@example.com'],
  ['Lola'],
  ['Mom', '(415) 555-0152'],
  ['Nadia Rahimi', '(628) 555-0153'],
  ['Paige Donovan', '(650) 555-0154'],
  ['Renee Baptiste', '(707) 555-0155', 'renee@example.com'],
  ['Sienna Clarke', '(925) 555-0156'],
  ['Tara Willoughby', '(415) 555-0157'],
] as const

/** The people in her phone's address book. Some of them are already clients. */
const contacts = [
  ...clients.slice(0, 12).map(({ name, phone, email }) => ({ name, phoneNumber: `+${phone}`, email })),
  ...others.map(([name, phoneNumber, email]) => ({ name, phoneNumber, email })),
].map((contact, place) => ({ id: String(place + 1), ...contact }))

/** Answers like the address book of a phone that lets the app read it. */
export const contactRoutes = () =>
  new Hono().get('/sim/contacts', c => c.json({ permission: 'granted', contacts }))
