import { BlurTargetView, BlurView, type BlurViewProps } from 'expo-blur'
import { createContext, type PropsWithChildren, type ReactNode, type RefObject, use, useRef } from 'react'
import { Platform, StyleSheet, type View } from 'react-native'

const BackdropContext = createContext<RefObject<View | null> | undefined>(undefined)

/**
 * Android only blurs what it is told to, which for any glass among the children is the `backdrop`. The two are kept
 * apart because glass must never lie inside the very thing it blurs.
 */
export function BlurBackdrop({ backdrop, children }: PropsWithChildren<{ backdrop: ReactNode }>) {
  const target = useRef<View>(null)
  return (
    <>
      <BlurTargetView ref={target} style={styles.backdrop}>
        {backdrop}
      </BlurTargetView>
      <BackdropContext value={target}>{children}</BackdropContext>
    </>
  )
}

/** Blurs what lies behind. Where Android has nothing to blur, this draws a veil, so that text on top stays readable. */
export function Blur({
  intensity,
  tint = 'light',
  style,
}: Pick<BlurViewProps, 'intensity' | 'tint' | 'style'>) {
  const backdrop = use(BackdropContext)
  const veils = Platform.OS === 'android' && !backdrop
  return (
    <BlurView
      blurTarget={backdrop}
      blurMethod={backdrop ? 'dimezisBlurViewSdk31Plus' : 'none'}
      intensity={veils ? 100 : intensity}
      tint={tint}
      style={[StyleSheet.absoluteFill, styles.blur, style]}
    />
  )
}

const styles = StyleSheet.create({
  backdrop: { flex: 1 },
  blur: { pointerEvents: 'none', overflow: 'hidden' },
})
