import type { Settings } from '@/constants/settings'
import type { configService } from '@/services/backend/configuration'
import { Failure } from '@/utils/failure'

export class MissingSettings extends Error {
  constructor(readonly names: string[]) {
    super(`The build lacks ${names.join(', ')}.`)
  }
}

/** What the app can't start without, by the names in `.env`. The server's values come before those of the build. */
export function neededSettings(config: Awaited<ReturnType<typeof configService.getConfig>>, built: Settings) {
  const needed = {
    STRIPE_PUBLISHABLE_KEY: config.stripe_publishable_key || built.stripePublishableKey,
    CLERK_PUBLISHABLE_KEY: config.clerk_publishable_key || built.clerkPublishableKey,
    SUPABASE_URL: config.supabase_url || built.supabaseUrl,
    SUPABASE_ANON_KEY: config.supabase_anon_key || built.supabaseAnonKey,
  }
  const missing = Object.entries(needed).flatMap(([name, value]) => (value ? [] : name))
  if (missing.length === 0) return needed
  // The browser version gets these values from the sandbox, and lacks them only as long as it can't reach it.
  throw built.sandboxUrl ? new Failure('offline') : new MissingSettings(missing)
}
