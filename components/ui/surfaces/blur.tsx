import { BlurTargetView, BlurView, type BlurViewProps } from 'expo-blur'
import { createContext, type PropsWithChildren, type ReactNode, type RefObject, use, useRef } from 'react'
import { Platform, StyleSheet, type View } from 'react-native'

const BackdropContext = createContext<RefObject<View | null> | undefined>(undefined)

/** Before Android 12, expo-blur draws a blur that is white and slow, even if it is told to draw none there. */
const canBlur = Platform.OS !== 'android' || Number(Platform.Version) >= 31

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
      <BackdropContext value={canBlur ? target : undefined}>{children}</BackdropContext>
    </>
  )
}

type Props = Pick<BlurViewProps, 'intensity' | 'tint' | 'style'> & {
  /** What lies behind is calm. A veil in place of the blur would only hide it, and white words on top as well. */
  needsNoVeil?: boolean
}

/** Blurs what lies behind. Where Android can't, this draws a veil, so that text on top stays readable. */
export function Blur({ intensity, tint = 'light', needsNoVeil = false, style }: Props) {
  const backdrop = use(BackdropContext)
  const veils = Platform.OS === 'android' && !backdrop && !needsNoVeil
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
