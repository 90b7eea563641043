import { settings } from '@/constants/settings'
import { remoteConfig } from '@/platform/remote-config'
import { hasFailed } from '@/utils/failure'
import { within } from '@/utils/timeout'

const defaults = {
  api_url: settings.apiUrl,
  stripe_publishable_key: settings.stripePublishableKey,
  clerk_publishable_key: settings.clerkPublishableKey,
  supabase_url: settings.supabaseUrl,
  supabase_anon_key: settings.supabaseAnonKey,
  google_places_api_key: settings.googlePlacesApiKey,
  stripe_merchant_country_code: 'US',
}

type Key = keyof typeof defaults

const keys = Object.keys(defaults) as Key[]

/** The latest refresh. Gives false if the server couldn't be reached. */
let refreshing = Promise.resolve(true)

/**
 * Sets the built-in values and asks the server for newer ones. Only the first start waits for the answer, later ones
 * use the values that the phone has stored. Only setting the built-in values can fail.
 */
async function configureRemoteConfig(): Promise<void> {
  await remoteConfig.setDefaults({
    ...defaults,
    // The server may set either spelling of a name.
    ...Object.fromEntries(keys.map(key => [key.toUpperCase(), defaults[key]])),
    service_ordering_notice_enabled: false,
    service_ordering_notice_message: '',
  })
  refreshing = refresh()
  if (!remoteConfig.hasStored()) await refreshing
}

async function refresh(): Promise<boolean> {
  try {
    await within(5_000, remoteConfig.refresh())
    return true
  } catch (error) {
    console.error('Failed to fetch remote config:', error)
    return false
  }
}

/** Waits until the server has sent the configuration or turns out to be unreachable. */
export async function latestConfiguration(): Promise<void> {
  await configService.initialize()
  const last = refreshing
  // After a failure, try again: the connection may be back.
  if (!(await last) && last === refreshing) refreshing = refresh()
  await refreshing
}

/**
 * Calls a server at the address that the phone knows. If that fails and the latest configuration has another address,
 * it tries again there.
 */
export async function withConfiguration<Address, Result>(
  read: () => Promise<Address>,
  ask: (address: Address) => Promise<Result>,
): Promise<Result> {
  const address = await read()
  try {
    return await ask(address)
  } catch (error) {
    // The server may have done it already, so don't ask twice.
    if (hasFailed(error, 'unanswered') || hasFailed(error, 'broken')) throw error
    await latestConfiguration()
    const latest = await read()
    if (JSON.stringify(latest) === JSON.stringify(address)) throw error
    return ask(latest)
  }
}

/** The app's runtime settings. Getters never throw, and wait for the initialisation unless they say otherwise. */
class ConfigService {
  private initialization?: Promise<void>

  initialize(): Promise<void> {
    this.initialization ??= configureRemoteConfig().catch(error =>
      console.error('Failed to initialize ConfigService:', error),
    )
    return this.initialization
  }

  getApiUrl = () => this.read('api_url')
  getGooglePlacesApiKey = () => this.read('google_places_api_key')

  /** Only looks for this exact spelling of the key. */
  async getBoolean(key: string, fallback = false): Promise<boolean> {
    await this.initialize()
    try {
      return remoteConfig.getBoolean(key)
    } catch (error) {
      console.warn(`ConfigService.getBoolean fallback for key: ${key}`, error)
      return fallback
    }
  }

  /** Only looks for this exact spelling of the key. */
  async getString(key: string, fallback = ''): Promise<string> {
    await this.initialize()
    return valueOf(key, fallback)
  }

  async getConfig(): Promise<Record<Key, string>> {
    const values = await Promise.all(keys.map(async key => [key, await this.read(key)]))
    return Object.fromEntries(values)
  }

  async refreshConfig(): Promise<Record<Key, string>> {
    refreshing = refresh()
    await refreshing
    return this.getConfig()
  }

  /** Returns the value of the first name that has one. Doesn't wait for the initialisation. */
  getFirstNonEmptyString(names: string[], fallback = ''): string {
    return names.map(name => valueOf(name)).find(Boolean) ?? fallback
  }

  private async read(key: Key): Promise<string> {
    await this.initialize()
    return this.getFirstNonEmptyString([key, key.toUpperCase()])
  }
}

function valueOf(key: string, fallback = ''): string {
  try {
    return remoteConfig.getString(key)
  } catch (error) {
    console.warn(`ConfigService.getString fallback for key: ${key}`, error)
    return fallback
  }
}

export const configService = new ConfigService()
