import type { ExpoConfig } from 'expo/config'
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withMainApplication,
  withProjectBuildGradle,
} from 'expo/config-plugins'

import type { Settings } from './constants/settings'

const name = 'Orvi'
const applicationId = 'com.talvenor.orvi'
const brandColor = '#758BFD'

/** Stripe Terminal needs Kotlin 2.2 or newer, and Expo's compiler plugin supports nothing newer than 2.2.0. */
const kotlinVersion = '2.2.0'

/** Drops a trailing slash, since the paths that follow begin with one. */
const address = (value = '') => value.replace(/\/+$/, '')

const facebook = { appID: process.env.FACEBOOK_APP_ID, clientToken: process.env.FACEBOOK_CLIENT_TOKEN }
const merchantIdentifier = process.env.MERCHANT_IDENTIFIER || 'merchant.com.orvi'

/** Anyone who has the app can read these, so no secrets here. */
const settings: Settings = {
  apiUrl: address(process.env.API_URL),
  supabaseUrl: address(process.env.SUPABASE_URL),
  supabaseAnonKey: process.env.SUPABASE_ANON_KEY ?? '',
  stripePublishableKey: process.env.STRIPE_PUBLISHABLE_KEY ?? '',
  clerkPublishableKey: process.env.CLERK_PUBLISHABLE_KEY ?? '',
  googlePlacesApiKey: process.env.GOOGLE_PLACES_API_KEY ?? '',
  publicSiteUrl: address(process.env.PUBLIC_SITE_URL),
  marketingSiteUrl: address(process.env.MARKETING_SITE_URL),
  assistantUrl: address(process.env.ASSISTANT_URL),
  storeListingUrl: process.env.STORE_LISTING_URL ?? '',
  mapsUrl: address(process.env.MAPS_URL || 'https://www.google.com'),
  urlScheme: applicationId,
  merchantIdentifier,
  fallbackTimeZone: process.env.FALLBACK_TIME_ZONE || 'UTC',
  facebookAppEvents: Boolean(facebook.appID && facebook.clientToken),
  sandboxUrl: address(process.env.SANDBOX_URL),
}

const plugins: ExpoConfig['plugins'] = [
  ['expo-router', { root: 'routes', sitemap: false }],
  [
    'expo-splash-screen',
    { image: './assets/images/splash.png', imageWidth: 120, backgroundColor: '#FFFFFF' },
  ],
  // Dark icons at the top edge. Android would draw them in white, and the app is white as well.
  ['expo-status-bar', { style: 'dark' }],
  'expo-secure-store',
  [
    'expo-notifications',
    {
      icon: './assets/images/notification-icon.png',
      color: brandColor,
      sounds: ['./assets/sounds/cha_ching.wav', './assets/sounds/bell_sparkle.wav'],
    },
  ],
  [
    'expo-contacts',
    {
      contactsPermission:
        'Orvi shows your contacts so that you can choose the ones to add to your client book.',
    },
  ],
  ['expo-calendar', { calendarPermission: 'Orvi adds appointments to your calendar when you ask it to.' }],
  [
    'expo-image-picker',
    {
      photosPermission:
        'Orvi uses the photos you choose for your profile, your portfolio and your price list.',
      cameraPermission: 'Orvi uses the camera to scan cards and to confirm your identity.',
      microphonePermission: false,
    },
  ],
  '@clerk/expo',
  ['@stripe/stripe-react-native', { merchantIdentifier, enableGooglePay: true }],
  [
    '@stripe/stripe-terminal-react-native',
    {
      tapToPayCheck: true,
      locationWhenInUsePermission: 'Card payments in person need to know where they are taken.',
      bluetoothAlwaysUsagePermission: 'Orvi uses Bluetooth to reach your card reader.',
      bluetoothPeripheralPermission: 'Orvi uses Bluetooth to reach your card reader.',
      localNetworkUsagePermission: 'Orvi uses your network to reach your card reader.',
    },
  ],
  '@react-native-firebase/app',
  '@react-native-firebase/crashlytics',
  '@react-native-firebase/messaging',
  [
    'expo-build-properties',
    {
      android: {
        minSdkVersion: 26, // the oldest Android that Stripe Terminal runs on
        kotlinVersion,
        // Since Android 11 an app must list the schemes it opens, or the system claims that nothing can open them.
        manifestQueries: {
          intent: ['http', 'sms', 'tel', 'mailto'].map(scheme => ({ action: 'VIEW', data: { scheme } })),
        },
      },
    },
  ],
]

if (settings.facebookAppEvents) {
  plugins.push(['react-native-fbsdk-next', { ...facebook, displayName: name, isAutoInitEnabled: true }])
}

/** `kotlinVersion` only sets the version of the libraries; the compiler's comes from the root `build.gradle`. */
const withKotlinCompiler: ConfigPlugin = config =>
  withProjectBuildGradle(config, project => {
    const compiler = 'org.jetbrains.kotlin:kotlin-gradle-plugin'
    const { contents } = project.modResults
    if (!contents.includes(`'${compiler}'`))
      throw new Error(`android/build.gradle no longer names ${compiler}`)
    project.modResults.contents = contents.replace(`'${compiler}'`, `'${compiler}:${kotlinVersion}'`)
    return project
  })

/** The application in Android's manifest. The type that Expo gives it leaves providers out. */
type Application = AndroidConfig.Manifest.ManifestApplication & { provider?: { $: Record<string, string> }[] }

/**
 * Stripe's file provider has the same name as the web view's, which passes on the photos that she takes inside a page.
 * Only one of them can have it, and the app never uses Stripe's.
 */
const withWebViewPhotos: ConfigPlugin = config =>
  withAndroidManifest(config, project => {
    AndroidConfig.Manifest.ensureToolsAvailable(project.modResults)
    const application: Application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults)
    const unused = 'com.reactnativestripesdk.StripeFileProvider'
    // This one is there already if the native project is made again.
    const others = application.provider?.filter(({ $ }) => $['android:name'] !== unused) ?? []
    application.provider = [...others, { $: { 'android:name': unused, 'tools:node': 'remove' } }]
    return project
  })

/**
 * Keeps the app light on a phone that is set to dark. Its window is opened before JavaScript could ask for that, and the
 * buttons at the lower edge would stand on a grey strip.
 */
const withLightWindow: ConfigPlugin = config =>
  withMainApplication(config, project => {
    const start = '    loadReactNative(this)\n'
    const delegate = 'androidx.appcompat.app.AppCompatDelegate'
    const light = `    ${delegate}.setDefaultNightMode(${delegate}.MODE_NIGHT_NO)\n`
    const { contents } = project.modResults
    if (!contents.includes(start)) throw new Error('MainApplication no longer calls loadReactNative')
    // It is there already if the native project is made again.
    if (!contents.includes(light)) project.modResults.contents = contents.replace(start, light + start)
    return project
  })

const config: ExpoConfig = {
  name,
  slug: 'orvi',
  version: '1.0.0',
  scheme: [applicationId, 'orvi'],
  orientation: 'portrait',
  icon: './assets/images/icon.png',
  primaryColor: brandColor,
  android: {
    package: applicationId,
    adaptiveIcon: {
      foregroundImage: './assets/images/adaptive-icon.png',
      monochromeImage: './assets/images/adaptive-icon.png',
      backgroundColor: brandColor,
    },
    // Reminders have to be on time. Calendar apps get the first permission on Android 13 and later, the second on
    // Android 12.
    permissions: ['android.permission.USE_EXACT_ALARM', 'android.permission.SCHEDULE_EXACT_ALARM'],
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || './google-services.example.json',
    // The app only reads contacts, but the plugin also asks to write them.
    blockedPermissions: ['android.permission.WRITE_CONTACTS'],
  },
  ios: {
    bundleIdentifier: applicationId,
    userInterfaceStyle: 'light',
    infoPlist: {
      // The share sheet can save a picture.
      NSPhotoLibraryAddUsageDescription: 'Orvi saves the pictures you make of your page to your photos.',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/images/favicon.png' },
  experiments: { typedRoutes: true, reactCompiler: true },
  plugins,
  extra: { settings },
}

export default withWebViewPhotos(withKotlinCompiler(withLightWindow(config)))
