/*
 * Passes crash reports to Crashlytics and usage events to Firebase Analytics. App events go to
 * Facebook's SDK instead, if the settings turn them on.
 */
import { getAnalytics, logEvent, setUserId } from '@react-native-firebase/analytics'
import {
  getCrashlytics,
  log,
  recordError,
  setAttribute,
  setCrashlyticsCollectionEnabled,
} from '@react-native-firebase/crashlytics'
import { settings } from '@/constants/settings'
import type { Diagnostics } from './types'

export const diagnostics: Diagnostics = {
  async start() {
    await setCrashlyticsCollectionEnabled(getCrashlytics(), true)
  },
  addBreadcrumb: line => log(getCrashlytics(), line),
  async setAttribute(name, value) {
    await setAttribute(getCrashlytics(), name, value)
  },
  recordError: error => recordError(getCrashlytics(), error),
  async logEvent(name, parameters) {
    await logEvent(getAnalytics(), name, parameters)
  },
  async logAppEvent(name, parameters) {
    if (!settings.facebookAppEvents) return
    // Imported only here, after the check, so this module doesn't load the SDK when the setting is
    // off.
    const { AppEventsLogger } = await import('react-native-fbsdk-next')
    AppEventsLogger.logEvent(name, parameters)
  },
  // Sets the user for Analytics only, not for Crashlytics.
  setUser: userId => setUserId(getAnalytics(), userId),
}
