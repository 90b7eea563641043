import Constants from 'expo-constants'

/** What the app knows before it has asked the server. `app.config.ts` fills it in, `.env.example` explains it. */
export type Settings = {
  apiUrl: string
  supabaseUrl: string
  supabaseAnonKey: string
  stripePublishableKey: string
  clerkPublishableKey: string
  googlePlacesApiKey: string
  /** The public profile pages: `<publicSiteUrl>/<username>`. */
  publicSiteUrl: string
  /** Terms and privacy policy. */
  marketingSiteUrl: string
  assistantUrl: string
  storeListingUrl: string
  mapsUrl: string
  /** The URL scheme that leads from other apps and pages back into this one. */
  urlScheme: string
  merchantIdentifier: string
  fallbackTimeZone: string
  /** False if there is no Facebook app to report to: the SDK would then fail as soon as it is loaded. */
  facebookAppEvents: boolean
  /** The address of the browser version's back end; empty on a phone. */
  sandboxUrl: string
}

const built: Settings = Constants.expoConfig?.extra?.settings

/** The browser version always uses the sandbox, even if `.env` holds the addresses for a phone build. */
function inBrowser(): Settings {
  const sandboxUrl = built.sandboxUrl || window.location.origin
  return {
    ...built,
    sandboxUrl,
    apiUrl: sandboxUrl,
    supabaseUrl: sandboxUrl,
    assistantUrl: sandboxUrl,
    publicSiteUrl: `${sandboxUrl}/site`,
    marketingSiteUrl: `${sandboxUrl}/www`,
    storeListingUrl: `${sandboxUrl}/www/store`,
  }
}

export const settings: Settings = process.env.EXPO_OS === 'web' ? inBrowser() : built
