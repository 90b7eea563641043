import type { ServerClient } from '../data-service'
import { hashPassword } from '../sign-in/passwords'
import type { SignInService } from '../sign-in/service'
import { seedAppointments } from './appointments'
import { seedBookingRules } from './booking-rules'
import { seedClients } from './clients'
import { seedForms } from './forms'
import { seedMembers, seedMemberships } from './memberships'
import { seedMenu } from './menu'
import { seedNotifications, seedReminders } from './messages'
import { seedNews } from './news'
import { seedPayments } from './payments'
import { seedPortfolio } from './portfolio'
import { phoneNumber, seedProfile } from './profile'
import type { Studio } from './shared'

/** A test address of the sign-in service, so its code is always 424242. */
export const demonstrationEmail = 'studio+clerk_test@example.com'

/** Opens the demonstration account and nothing else: no other back end knows it. */
export const demonstrationPassword = 'try-the-studio'

/** Sets up a business in full swing, from two months ago to six weeks ahead. Returns the id of its owner. */
export async function seedStudio(
  server: ServerClient,
  { accounts, phoneNumbers }: SignInService,
  now: Date,
): Promise<string> {
  const { userId } = await accounts.create(
    demonstrationEmail,
    'Maya Linden',
    await hashPassword(demonstrationPassword),
  )
  const { id } = await phoneNumbers.add(userId, phoneNumber, true)
  await phoneNumbers.makePrimary(userId, id)
  const studio: Studio = {
    server,
    userId,
    now,
    insert: (table, rows) =>
      server
        .from(table)
        .insert(rows as never, { defaultToNull: false })
        .throwOnError(),
  }
  await seedProfile(studio)
  await seedBookingRules(studio)
  const menu = await seedMenu(studio)
  await seedPortfolio(studio, menu)
  const clients = await seedClients(studio)
  const appointments = await seedAppointments(studio, clients, menu)
  await seedMemberships(studio, menu)
  const paidWithCredits = await seedMembers(studio, appointments)
  await seedPayments(
    studio,
    appointments.filter(appointment => !paidWithCredits.includes(appointment)),
  )
  await seedForms(studio, appointments)
  await seedReminders(studio, appointments)
  await seedNotifications(studio, appointments)
  await seedNews(studio)
  return userId
}
