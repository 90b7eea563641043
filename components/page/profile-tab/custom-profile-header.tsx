/*
 * Draws the bar of buttons over the profile page: share, preview on the web and design. Its sizes
 * follow the scale of edit mode, and `useProfileHeaderHeight` works out the same height for the
 * page beneath, so the two have to change together. The bar also holds the state of the preview
 * that it opens.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { router, useIsFocused } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { settings } from '@/constants/settings'
import { getBackdropVariant } from '@/utils/page/overlay'
import { getEditModeScale } from '../editor/preview-sizes'
import { type BackdropVariant, GlassButton } from '../glass-button'
import { PreviewModal } from '../preview-modal'

/** How much of the page's top lies under the bar, besides the status bar. */
export function useProfileHeaderHeight(): number {
  const { width, height } = useWindowDimensions()
  // Only the 36 of the button row is scaled, not the padding: a scale of 1 gives 10 + 36 + 16 =
  // 62, and 0.9 gives 10 + 32 + 16 = 58.
  return paddingTop + Math.round(36 * getEditModeScale(width, height)) + paddingBottom
}

type Props = {
  /**
   * May be empty. Sharing then passes no name, and the preview opens the public site's address
   * without a name after it.
   */
  username: string
  /** Of the page behind the bar. */
  backgroundColor: string
}

/** Floats over the top of her page. */
export function CustomProfileHeader({ username, backgroundColor }: Props) {
  const { top } = useSafeAreaInsets()
  const { width, height } = useWindowDimensions()
  // Set back during rendering once the screen loses focus; checking `isPreviewing` keeps that from
  // repeating endlessly. `useIsFocused` has to stay first in that condition, as a hook must run on
  // every render.
  const [isPreviewing, setPreviewing] = useState(false)
  // A browser's Back leads to the screen before.
  if (!useIsFocused() && isPreviewing) setPreviewing(false)
  const variant = getBackdropVariant(backgroundColor)
  const scale = getEditModeScale(width, height)
  // Each of the two neighbouring buttons extends its touch area by half of this, so with a gap of
  // 8 they meet in the middle and don't overlap.
  const gap = Math.round(8 * scale)
  return (
    <View style={[styles.bar, { top, paddingHorizontal: Math.round(16 * scale), gap }]}>
      <GlassButton
        label="Share"
        text="Share"
        icon="share-social"
        variant={variant}
        hitSlop={{ right: gap / 2 }}
        onPress={() => router.push({ pathname: '/main/share', params: username ? { username } : undefined })}
      />
      <GlassButton
        label="Preview on the web"
        icon="globe-outline"
        variant={variant}
        hitSlop={{ left: gap / 2 }}
        onPress={() => setPreviewing(true)}
      />
      <View style={styles.space} />
      <GlassButton
        label="Design"
        text="Design"
        icon="sparkles"
        variant={variant}
        onPress={() => router.push('/main/profile/edit-mode')}
      >
        <Shimmer variant={variant} />
      </GlassButton>
      <PreviewModal
        visible={isPreviewing}
        previewUrl={[settings.publicSiteUrl, encodeURIComponent(username)].filter(Boolean).join('/')}
        onClose={() => setPreviewing(false)}
      />
    </View>
  )
}

/** A light that passes over the button again and again. */
function Shimmer({ variant }: { variant: BackdropVariant }) {
  const light = `rgba(255, 255, 255, ${variant === 'dark' ? 0.3 : 0.5})`
  // White without opacity, so the band fades at both sides without changing its hue.
  const none = 'rgba(255, 255, 255, 0)'
  return (
    <Animated.View style={[styles.shimmer, pass.style]}>
      <LinearGradient
        colors={[none, light, none]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.space}
      />
    </Animated.View>
  )
}

/**
 * The band is 40 wide and begins centred on the button's left edge, so its centre travels from 60
 * before that edge to 60 past it. It is invisible at both ends, which hides the jump back at each
 * repeat.
 */
const pass = css.create({
  style: {
    animationName: {
      '0%': { opacity: 0, transform: [{ translateX: -60 }] },
      '33.3%': { opacity: 0.4, transform: [{ translateX: -20 }] },
      '66.7%': { opacity: 0.4, transform: [{ translateX: 20 }] },
      '100%': { opacity: 0, transform: [{ translateX: 60 }] },
    },
    animationDuration: '2s',
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  },
})

/**
 * Used by both the bar's style and the height above, which keeps them equal.
 */
const paddingTop = 10
const paddingBottom = 16

/**
 * `box-none` lets touches between the buttons through to the page, and the shimmer takes none from
 * its button.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop,
    paddingBottom,
    pointerEvents: 'box-none',
  },
  space: { flex: 1 },
  shimmer: { position: 'absolute', left: -20, top: 0, bottom: 0, width: 40, pointerEvents: 'none' },
})
