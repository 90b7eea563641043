/*
 * Starts short vibrations through expo-haptics. Each function returns at once without handing back
 * the promise, and a rejection is swallowed, so callers neither await nor catch anything.
 */
import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics'

/** A phone without a motor simply doesn't vibrate. */
const ignore = () => {}

export const playSelection = () => void selectionAsync().catch(ignore)

export const playLightImpact = () => void impactAsync(ImpactFeedbackStyle.Light).catch(ignore)

export const playMediumImpact = () => void impactAsync(ImpactFeedbackStyle.Medium).catch(ignore)

export const playSuccess = () => void notificationAsync(NotificationFeedbackType.Success).catch(ignore)
