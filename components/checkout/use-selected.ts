import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent, useRef } from 'react'
import { type AppEvents, eventEmitter } from '@/services/backend/events'

type Name = 'addChargeSelected' | 'addDiscountSelected'

/**
 * Takes what she chooses on the sheet that this screen has opened: call the result when you open it. Another screen
 * that waits under this one leaves the choice alone.
 */
export function useSelected<Event extends Name>(name: Event, take: (choice: AppEvents[Event]) => void) {
  const isAwaited = useRef(false)
  const isFocused = useIsFocused()
  const hear = useEffectEvent((choice: AppEvents[Event]) => {
    if (!isAwaited.current) return
    isAwaited.current = false
    take(choice)
  })
  useEffect(() => {
    const listener = eventEmitter.addListener(name, choice => hear(choice))
    return () => listener.remove()
  }, [name])
  useEffect(() => {
    if (isFocused) isAwaited.current = false
  }, [isFocused])
  return () => {
    isAwaited.current = true
  }
}
