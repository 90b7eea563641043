import Constants from 'expo-constants'

/** What a build knows before it has asked the server anything. `app.config.ts` fills it, `.env.example` explains it. */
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
  /** The scheme under which the system brings people back into the app. */
  urlScheme: string
  merchantIdentifier: string
  fallbackTimeZone: string
  /** False: the Facebook SDK has no app to report to and fails as soon as it is loaded. */
  facebookAppEvents: boolean
  /** The back end of the browser version; empty on a phone. */
  sandboxUrl: string
}

const built: Settings = Constants.expoConfig?.extra?.settings

/** A browser always works with the sandbox, also where `.env` holds the addresses of a phone build. */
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
