/*
 * Completes the account of the professional with her public details, payment account, address and
 * links. `seedProfile` updates the user's row, which must therefore exist already, and inserts the
 * rows that belong to it in other tables.
 */
import { accountIdOf } from '../stripe/account-id'
import type { Studio } from './shared'

/**
 * `seedPortfolio` finds a link by its name, so renaming one here means changing the picture that
 * points to it.
 */
const links = [
  { section: 'social', name: 'Instagram', description: '', url: 'https://instagram.com/example' },
  { section: 'social', name: 'TikTok', description: '', url: 'https://tiktok.com/@example' },
  {
    section: 'product',
    name: 'My everyday curl cream',
    description: 'What I use on my own hair',
    url: 'https://example.com/curl-cream',
  },
  {
    section: 'product',
    name: 'Gift cards',
    description: 'For somebody who deserves a day off',
    url: 'https://example.com/gift-cards',
  },
]

/** Stored as verified with the sign-in service, too. */
export const phoneNumber = '+14155550198'

/**
 * Named like the column, because it is written to both `users` and `professionals` and has to be
 * the same in each.
 */
const job_title = 'Hair & Lash Artist'

export async function seedProfile({ server, userId: user_id, now, insert }: Studio) {
  // An update that matches no row raises no error, so with an unknown user id this step would pass
  // without storing anything.
  await server
    .from('users')
    .update({
      onboard: true,
      full_name: 'Maya Linden',
      username: 'mayalinden',
      job_title,
      bio: 'Lived-in color, healthy curls and lashes that last. By appointment in the Mission.',
      phone_number: phoneNumber,
      theme_id: 4,
      tutorial: true,
      stripe_enabled: true,
      stripe_identity: true,
      stripe_identity_status: 'verified',
      stripe_identity_updated_at: now.toISOString(),
    })
    .eq('user_id', user_id)
    .throwOnError()
  await insert('professionals', [{ user_id, job_title }])
  await insert('stripe_accounts', [
    {
      user_id,
      account_id: accountIdOf(user_id),
      details_submitted: true,
      charges_enabled: true,
      payouts_enabled: true,
    },
  ])
  await insert('business_addresses', [
    {
      user_id,
      street_address: '100 Example Street',
      apartment_suite: 'Suite 4',
      city: 'San Francisco',
      state: 'California',
      postal_code: '94110',
      country: 'United States',
      hide_street_address: true,
    },
  ])
  // The order index starts at 0 and runs on across both sections, which gives the last product 3.
  await insert(
    'links',
    links.map((link, order_index) => ({ ...link, user_id, order_index })),
  )
}
