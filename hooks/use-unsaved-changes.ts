import { useIsFocused, useNavigation, usePathname } from 'expo-router'
import { usePreventRemove } from 'expo-router/react-navigation'
import { useEffect, useEffectEvent, useState } from 'react'
import { browserBack } from '@/platform/browser-back'

/**
 * Keeps her on a screen with unsaved changes, however she tries to leave it, and asks her first. `leave` then goes where
 * she wanted to.
 */
export function useUnsavedChanges(hasChanges: boolean, ask: (leave: () => void) => void): void {
  const navigation = useNavigation()
  const path = usePathname()
  const isFocused = useIsFocused()
  const [exit, setExit] = useState<{ go(): void }>()
  const isHeld = hasChanges && !exit

  usePreventRemove(isHeld, ({ data }) => ask(() => setExit({ go: () => navigation.dispatch(data.action) })))

  const askInBrowser = useEffectEvent(() => ask(() => setExit({ go: navigation.goBack })))
  useEffect(
    () => (isHeld && isFocused ? browserBack.hold(path, () => askInBrowser()) : undefined),
    [isHeld, isFocused, path],
  )

  // The screen is held until it has been drawn again.
  useEffect(() => exit?.go(), [exit])
}
