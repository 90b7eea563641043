/*
 * Serves settings by name: stored rows are laid over fixed defaults on every read, so a change
 * shows at the next read without a restart.
 */
import type { DataService } from './data-service'
import type { Keys } from './keys'

export type Configuration = ReturnType<typeof createConfiguration>

/** The remote configuration: the sandbox's own values, unless a test or a person has changed them. */
export function createConfiguration({ sql }: DataService, keys: Keys) {
  return {
    async read(origin: string): Promise<Record<string, unknown>> {
      const { rows } = await sql.query<{ key: string; value: unknown }>(
        'select key, value from sandbox.configuration',
      )
      // The rows are spread last, so a stored value wins over the default of the same name, and
      // keys without a default are added. Both URLs follow the origin that the caller passes.
      const values: Record<string, unknown> = {
        api_url: origin,
        supabase_url: origin,
        supabase_anon_key: keys.publishableKey,
        stripe_publishable_key: 'pk_test_sandbox',
        clerk_publishable_key: 'pk_test_sandbox',
        google_places_api_key: 'sandbox',
        stripe_merchant_country_code: 'US',
        service_ordering_notice_enabled: false,
        service_ordering_notice_message: '',
        affiliate_program: true,
        ...Object.fromEntries(rows.map(({ key, value }) => [key, value])),
      }
      // Drops the nulls only after merging, so a stored null hides a default too.
      return Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null))
    },

    /** Null removes a key, as if the server had never set it. */
    async change(values: Record<string, unknown>) {
      // Null is stored as the JSON value null, so its row stays and keeps overriding the default.
      for (const [key, value] of Object.entries(values)) {
        await sql.query(
          `insert into sandbox.configuration values ($1, $2::jsonb)
           on conflict (key) do update set value = excluded.value`,
          [key, JSON.stringify(value)],
        )
      }
    },
  }
}
