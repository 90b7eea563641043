import Feather from '@expo/vector-icons/Feather'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { BackButton } from '../buttons/back-button'
import { Blur } from '../surfaces/blur'
import { ThemedText } from '../text/themed-text'
import { HeaderFade } from './header-fade'

type Props = {
  title?: string
  /** Where the back button leads when there is no screen to go back to. */
  backFallbackPath?: string
  /** At the right end, such as a `HeaderButton`. */
  right?: ReactElement
}

const rowHeight = 54

/** The header of a screen that hides its navigator's. It reaches up behind the status bar. */
export function BackHeader({ title, backFallbackPath, right }: Props) {
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.header, { height: top + rowHeight, paddingTop: top }]}>
      <HeaderFade />
      <View style={styles.row}>
        <BackButton label="Back" fallbackPath={backFallbackPath} style={styles.back}>
          <Blur intensity={60} />
          <Feather name="chevron-left" size={28} color={Colors.textPrimary} />
        </BackButton>
        <ThemedText role="heading" numberOfLines={1} type="body" weight="600" style={styles.title}>
          {title}
        </ThemedText>
        <View style={styles.right}>{right}</View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  header: { width: '100%', zIndex: 1000 },
  row: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
  },
  back: {
    minWidth: 40,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.xl,
    overflow: 'hidden',
  },
  /** At least as wide as the back button, so that the title stands in the middle. */
  right: { minWidth: 40 },
  title: { flex: 1, letterSpacing: -0.5, textAlign: 'center' },
})
