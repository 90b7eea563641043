import type { DataService } from '../data-service'
import type { SignInService } from '../sign-in/service'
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
    const now = new Date()
    await seedPayouts(payouts, await seedStudio(data.server, signIn, now), now)
  }
  await data.sql.query('insert into sandbox.laid_seeds (seed) values ($1)', [name])
}

export async function isSeeded({ sql }: DataService): Promise<boolean> {
  return (await sql.query('select from sandbox.laid_seeds')).rows.length > 0
}
