/*
 * Empties the sandbox database and fills it with one of the named seeds. `seed` records the name
 * in `sandbox.laid_seeds` as its last step, so a run that throws midway adds no row for `isSeeded`
 * to find.
 */
import type { DataService } from '../data-service'
import type { SignInService } from '../sign-in/service'
import { createCards } from '../stripe/cards'
import type { Payouts } from '../stripe/payouts'
import { seedPayouts } from './payouts'
import { seedStudio } from './studio'

export const seedNames = ['empty', 'studio'] as const

export type SeedName = (typeof seedNames)[number]

/** Deletes everything, then fills in the data of a seed. */
export async function seed(
  name: SeedName,
  data: DataService,
  signIn: SignInService,
  payouts: Payouts,
): Promise<void> {
  await data.empty()
  await data.server
    .from('app_config')
    .insert({ min_version: '1.0.0', current_version: '1.0.0' })
    .throwOnError()
  if (name === 'studio') {
    // One moment serves both calls, so that payouts are counted back from the same time as the
    // studio's data.
    const now = new Date()
    const userId = await seedStudio(data.server, signIn, now)
    await seedPayouts(payouts, userId, now)
    // With this card she has paid for her texts.
    await createCards(data).keep(userId, null, '4242424242424242')
  }
  await data.sql.query('insert into sandbox.laid_seeds (seed) values ($1)', [name])
}

export async function isSeeded({ sql }: DataService): Promise<boolean> {
  return (await sql.query('select from sandbox.laid_seeds')).rows.length > 0
}
