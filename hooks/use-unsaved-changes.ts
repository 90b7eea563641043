import { type Href, router, useIsFocused, useNavigation, usePathname } from 'expo-router'
import { usePreventRemove } from 'expo-router/react-navigation'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { askBeforeTabs } from '@/actions/open-path'
import { browserBack } from '@/platform/browser-back'
import { useLeave } from './use-leave'

/**
 * Keeps her on a screen with unsaved changes, however she tries to leave it, and asks her first. `leave` then goes where
 * she wanted to. `isBack` is false if that isn't the screen beneath, as after a press on a notification. The browser's
 * Back button leads to `fallbackPath` if no screen lies beneath.
 */
export function useUnsavedChanges(
  hasChanges: boolean,
  fallbackPath: string,
  ask: (leave: () => void, isBack: boolean) => void,
): void {
  const navigation = useNavigation()
  const path = usePathname()
  const isFocused = useIsFocused()
  const [exit, setExit] = useState<{ go(): unknown }>()
  const isHeld = hasChanges && !exit

  usePreventRemove(isHeld, ({ data }) => {
    // With this screen as its source, a step that replaces the folder around it would be refused.
    const action = { source: undefined, ...data.action }
    ask(() => setExit({ go: () => navigation.dispatch(action) }), true)
  })

  const leave = useLeave(fallbackPath)
  const askInBrowser = useEffectEvent(() => ask(() => setExit({ go: leave }), true))
  useEffect(
    () => (isHeld && isFocused ? browserBack.hold(path, () => askInBrowser()) : undefined),
    [isHeld, isFocused, path],
  )

  const ownPath = useRef(path)
  const askForTab = useEffectEvent((go: () => void) => {
    // The question would be out of sight under another screen.
    if (!isFocused) router.dismissTo(ownPath.current as Href)
    ask(() => setExit({ go }), false)
  })
  useEffect(() => (isHeld ? askBeforeTabs(go => askForTab(go)) : undefined), [isHeld])

  // The screen is held until it has been drawn again.
  useEffect(() => void exit?.go(), [exit])
}
