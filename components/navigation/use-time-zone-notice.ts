import { reloadAppAsync } from 'expo'
import { useEffect } from 'react'
import { useTimeZone } from '@/hooks/use-time-zone'
import { showAlert } from '@/platform/alert'
import { minutesOfDay } from '@/utils/dates'

/** Whether dates still follow the time zone in which the app has started. Only times in words know the new one. */
function isInOldZone(now: Date): boolean {
  const words = now.toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
  return minutesOfDay(words) % (24 * 60) !== now.getHours() * 60 + now.getMinutes()
}

/**
 * Phones keep the old time zone until the app starts again, because their JavaScript engine stores it. React Native
 * can't tell the engine yet (pull request 55467), so she is asked to restart. Browsers follow by themselves.
 */
export function useTimeZoneNotice(): void {
  const timeZone = useTimeZone()
  useEffect(() => {
    if (!isInOldZone(new Date())) return
    showAlert(
      'New time zone',
      `Your phone is now in the time zone ${timeZone}. Restart the app to see the right days and times.`,
      [
        { text: 'Later', style: 'cancel' },
        { text: 'Restart', onPress: () => void reloadAppAsync() },
      ],
    )
  }, [timeZone])
}
