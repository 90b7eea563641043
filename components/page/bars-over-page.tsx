import type { PropsWithChildren } from 'react'
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context'

/** The heights of bars that lie over the page, which keeps clear of them as it does of the phone's own. */
type Props = PropsWithChildren<{ top?: number; bottom?: number }>

export function BarsOverPage({ top = 0, bottom = 0, children }: Props) {
  const insets = useSafeAreaInsets()
  return (
    <SafeAreaInsetsContext value={{ ...insets, top: insets.top + top, bottom: insets.bottom + bottom }}>
      {children}
    </SafeAreaInsetsContext>
  )
}
