/*
 * Checks how neededSettings joins the server's values with those of the build, and that its error
 * names the ones that neither side has.
 */
import { expect, test } from 'vitest'
import type { Settings } from '@/constants/settings'
import { neededSettings } from './needed-settings'

const nothing = {
  api_url: '',
  stripe_publishable_key: '',
  clerk_publishable_key: '',
  supabase_url: '',
  supabase_anon_key: '',
  google_places_api_key: '',
  stripe_merchant_country_code: 'US',
}
/**
 * It has no sandboxUrl, so a gap is thrown as MissingSettings with its names. With one, the same
 * gap would be thrown as an offline Failure.
 */
const built = { stripePublishableKey: 'pk_stripe', supabaseUrl: 'https://data.example' } as Settings

test('an app that lacks settings says which, and takes those that the server sends', () => {
  expect(() => neededSettings(nothing, built)).toThrow('lacks CLERK_PUBLISHABLE_KEY, SUPABASE_ANON_KEY.')
  const sent = { ...nothing, clerk_publishable_key: 'pk_clerk', supabase_anon_key: 'anon' }
  expect(neededSettings(sent, built)).toEqual({
    STRIPE_PUBLISHABLE_KEY: 'pk_stripe',
    CLERK_PUBLISHABLE_KEY: 'pk_clerk',
    SUPABASE_URL: 'https://data.example',
    SUPABASE_ANON_KEY: 'anon',
  })
})
