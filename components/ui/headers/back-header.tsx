import Feather from '@expo/vector-icons/Feather'
import { type PropsWithChildren, type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { BackButton } from '../buttons/back-button'
import { PlusButton } from '../buttons/plus-button'
import { playSelection } from '../motion/haptics'
import { Blur } from '../surfaces/blur'
import { ThemedText } from '../text/themed-text'
import { HeaderFade } from './header-fade'

type Props = PropsWithChildren<{
  title?: string
  showBack?: boolean
  useCloseButton?: boolean
  /** Where the back button leads when there is no screen to go back to. */
  backFallbackPath?: string
  /** On the right goes the first of `rightButton`, `children` and a plus for `onAddPress` that is given. */
  rightButton?: ReactNode
  onAddPress?(): unknown
  /** What a screen reader says for the plus. */
  addLabel?: string
  /** A strip below the row, such as a search field. */
  bottomContent?: ReactNode
  /** Called with the height that the screen has to keep free at its top. */
  onHeightChange?(height: number): void
  /** Takes up room in the layout instead of floating over the screen. */
  asStackHeader?: boolean
}>

const rowHeight = 54

/** The header for screens that hide the navigator's own. It reaches up behind the status bar. */
export function BackHeader({
  title,
  showBack = true,
  useCloseButton = false,
  backFallbackPath,
  rightButton,
  children,
  onAddPress,
  addLabel,
  bottomContent,
  onHeightChange,
  asStackHeader = false,
}: Props) {
  const { top } = useSafeAreaInsets()
  const [stripHeight, setStripHeight] = useState(0)
  const height = top + rowHeight + (bottomContent ? stripHeight : 0)
  useEffect(() => {
    onHeightChange?.(height)
  }, [onHeightChange, height])

  const ownButton = rightButton ?? children
  return (
    <View style={[styles.header, !asStackHeader && styles.floating, { height, paddingTop: top }]}>
      <HeaderFade />
      <View style={styles.row}>
        {showBack ? (
          <BackButton
            label={useCloseButton ? 'Close' : 'Back'}
            fallbackPath={backFallbackPath}
            style={styles.glass}
          >
            <Blur intensity={60} />
            <Feather
              name={useCloseButton ? 'x' : 'chevron-left'}
              size={useCloseButton ? 24 : 28}
              color={Colors.textPrimary}
            />
          </BackButton>
        ) : (
          <View style={styles.placeholder} />
        )}
        <ThemedText role="heading" numberOfLines={1} type="body" weight="600" style={styles.title}>
          {title}
        </ThemedText>
        <View style={styles.right}>
          {ownButton ? (
            <View style={styles.glass}>
              <Blur intensity={60} />
              {ownButton}
            </View>
          ) : onAddPress ? (
            <PlusButton
              label={addLabel}
              radius={24}
              onPress={() => {
                playSelection()
                return onAddPress()
              }}
            />
          ) : (
            <View style={styles.placeholder} />
          )}
        </View>
      </View>
      {bottomContent && (
        <View onLayout={({ nativeEvent }) => setStripHeight(nativeEvent.layout.height)}>{bottomContent}</View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  header: { width: '100%', zIndex: 1000 },
  floating: { position: 'absolute', top: 0, left: 0 },
  row: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
  },
  glass: {
    minWidth: 40,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.xl,
    overflow: 'hidden',
  },
  placeholder: { width: 32, height: 32 },
  title: { flex: 1, letterSpacing: -0.5, textAlign: 'center' },
  right: { minWidth: 40, minHeight: 40, flexShrink: 0, alignItems: 'flex-end', justifyContent: 'center' },
})
