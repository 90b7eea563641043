import { useEffect, useState } from 'react'
import { useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

/**
 * For what unfolds and folds away again. `shown` runs from 0 to 1 and back, and `isDrawn` stays true until it has
 * folded.
 */
export function useUnfolding(isOpen: boolean, duration: number) {
  const [isDrawn, setDrawn] = useState(isOpen)
  if (isOpen && !isDrawn) setDrawn(true)
  const shown = useSharedValue(0)
  useEffect(() => {
    shown.set(
      withTiming(isOpen ? 1 : 0, { duration: isOpen ? duration : 150 }, finished => {
        if (finished && !isOpen) scheduleOnRN(setDrawn, false)
      }),
    )
  }, [isOpen, duration, shown])
  return { isDrawn, shown }
}
