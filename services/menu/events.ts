import { DeviceEventEmitter } from 'react-native'

/** They carry nothing: a listener reads the new state from the caches, so write those before you send. */
export const SERVICE_EVENTS = {
  /** Services or memberships. */
  SERVICES_UPDATED: 'services:updated',
  SECTIONS_UPDATED: 'services:sections_updated',
  PACKAGES_UPDATED: 'services:packages_updated',
  ADDONS_UPDATED: 'services:addons_updated',
} as const

export type ServiceEvent = (typeof SERVICE_EVENTS)[keyof typeof SERVICE_EVENTS]

export function emitServiceUpdate(eventName: ServiceEvent = SERVICE_EVENTS.SERVICES_UPDATED): void {
  DeviceEventEmitter.emit(eventName)
}

/** Listens until the function that it gives back is called. */
export function subscribeToServiceUpdates(
  callback: () => void,
  eventNames: ServiceEvent[] = Object.values(SERVICE_EVENTS),
): () => void {
  const subscriptions = eventNames.map(name => DeviceEventEmitter.addListener(name, () => callback()))
  return () => {
    for (const subscription of subscriptions) subscription.remove()
  }
}
