/*
 * Fills its parent with a button that ignores presses until `doubleTapMs` has passed since it
 * mounted. Otherwise the second tap of a double tap on the opening control could close the layer
 * again.
 */
import { useEffect, useRef } from 'react'
import { StyleSheet } from 'react-native'
import { doubleTapMs } from '@/platform/touches/types'
import { Pressable, type PressableProps } from '../buttons/pressable'

type Props = { label?: string } & Pick<PressableProps, 'onPress' | 'haptic' | 'style'>

/** The area around a sheet, menu or dialog, which closes when she presses there. */
export function Backdrop({ label = 'Close', onPress, haptic, style }: Props) {
  // A ref, because noting the time needn't render again.
  const shownAt = useRef(0)
  useEffect(() => {
    shownAt.current = Date.now()
  }, [])
  const press = () => (Date.now() - shownAt.current > doubleTapMs ? onPress() : undefined)
  return (
    <Pressable
      label={label}
      haptic={haptic}
      pressedOpacity={1}
      onPress={press}
      style={[StyleSheet.absoluteFill, style]}
    />
  )
}
