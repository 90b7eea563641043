import { router } from 'expo-router'
import type { PropsWithChildren } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Pressable } from './pressable'

type Props = PropsWithChildren<{
  label: string
  /** Where it leads when there is no screen to go back to. */
  fallbackPath?: string
  /** Called before the screen closes. */
  onLeave?(): unknown
  style?: StyleProp<ViewStyle>
}>

/** Leaves the screen. The headers give it their own icons. */
export function BackButton({ label, fallbackPath, onLeave, style, children }: Props) {
  const leave = () => {
    onLeave?.()
    if (router.canGoBack()) router.back()
    else if (fallbackPath) openPath(fallbackPath, { replace: true })
  }
  return (
    <Pressable label={label} haptic hitSlop={10} onPress={leave} style={style}>
      {children}
    </Pressable>
  )
}
