import { useIsFocused } from 'expo-router'
import { useSyncExternalStore } from 'react'
import { Dimensions, Modal, type ModalProps, StyleSheet, useWindowDimensions, View } from 'react-native'
import { createStore } from '@/utils/store'
import { useTouchRest } from './use-touch-rest'

/** How much taller a layer is than the window, whose height Android may give without the system bars. */
const surplus = createStore(0)

/** The size of a `Layer`, for placing something in it. */
export function useLayerSize() {
  const { width, height } = useWindowDimensions()
  return { width, height: height + useSyncExternalStore(surplus.subscribe, surplus.get) }
}

/**
 * A transparent window above all screens and the system bars. It hides together with the screen that opened it, for
 * example while she follows a notification, and is back when she returns.
 */
export function Layer({ visible = true, children, ...modal }: ModalProps) {
  const isShown = useIsFocused() && visible
  useTouchRest(isShown)
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent visible={isShown} {...modal}>
      <View
        style={styles.ruler}
        onLayout={({ nativeEvent: { layout } }) =>
          surplus.set(layout.height - Dimensions.get('window').height)
        }
      />
      {children}
    </Modal>
  )
}

const styles = StyleSheet.create({ ruler: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
