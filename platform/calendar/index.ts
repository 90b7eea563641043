/*
 * Opens the system's sheet for a new event, and deals with permissions only after a first attempt
 * has failed for lack of one.
 */
import {
  createEventInCalendarAsync,
  getCalendarPermissionsAsync,
  requestCalendarPermissionsAsync,
} from 'expo-calendar/legacy'
import { Platform } from 'react-native'
import type { Calendar } from './types'

export const calendar: Calendar = {
  hasEventSheet: Platform.OS === 'ios',
  async openEventSheet(event) {
    try {
      await createEventInCalendarAsync(event)
    } catch (error) {
      // Most versions of the system open the sheet without a permission.
      if (!/permission/i.test(String(error))) throw error
      const { canAskAgain } = await getCalendarPermissionsAsync()
      if (!canAskAgain) return 'denied'
      const { granted } = await requestCalendarPermissionsAsync()
      if (!granted) return 'refused'
      // This second attempt stands outside the `try`, so whatever it throws goes straight to the
      // caller.
      await createEventInCalendarAsync(event)
    }
    return 'opened'
  },
}
