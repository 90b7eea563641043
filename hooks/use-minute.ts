import { useEffect, useState } from 'react'
import { AppState } from 'react-native'

const minuteMs = 60_000

/** The current time, updated at the start of every minute and whenever she comes back to the app. */
export function useMinute(): Date {
  const [now, setNow] = useState(() => new Date())
  useEffect(() => {
    const update = () => setNow(new Date())
    const timer = setTimeout(update, minuteMs - (now.getTime() % minuteMs))
    // Android's timers stand still while the phone sleeps.
    const listener = AppState.addEventListener('change', update)
    return () => {
      clearTimeout(timer)
      listener.remove()
    }
  }, [now])
  return now
}
