import { BlurTargetView, BlurView, type BlurViewProps } from 'expo-blur'
import { createContext, type PropsWithChildren, type ReactNode, type RefObject, use, useRef } from 'react'
import { Platform, StyleSheet, type View } from 'react-native'

const BackdropContext = createContext<RefObject<View | null> | undefined>(undefined)

/**
 * Android blurs only what it is told to: the `backdrop` of the glass among the children. Glass may never lie inside
 * the very thing that it blurs, which is why the two are kept apart here.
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

/** Blurs what lies behind. Where Android has nothing to blur, it veils it instead, so that words above stay readable. */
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
