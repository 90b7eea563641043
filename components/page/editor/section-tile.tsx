/*
 * Draws one square tile whose corners, text and marks are all derived from the one `size` it gets.
 * Glass lies at the bottom, a dark layer over it when the section is hidden, and the name or the
 * logo on top. The lock or the crossed eye sits outside the faded tile, so it keeps its full
 * strength. Presses go straight to the surrounding button, which also reads out that a section is
 * hidden.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { StyleSheet, Text, View } from 'react-native'
import { Pressable, type PressableProps } from '../../ui/buttons/pressable'
import { Blur } from '../../ui/surfaces/blur'
import { Logo } from '../../ui/surfaces/logo'

/**
 * The rest of the props are handed on unchanged, so a drag can start from `onLongPress`.
 */
type Props = Pick<PressableProps, 'onPress' | 'onLongPress'> & {
  name: string
  size: number
  /** Can be neither moved nor hidden. */
  isLocked?: boolean
  isHidden?: boolean
  /** Shows the app's mark instead of the name. */
  isPromo?: boolean
}

/** A section of her page as a small square of glass. */
export function SectionTile({
  name,
  size,
  isLocked = false,
  isHidden = false,
  isPromo = false,
  ...press
}: Props) {
  // At a size of 58 the radius is 16, the mark 10 and its offset -2, which lets the mark stick out
  // a little over the top left corner. The floor of 8 keeps the mark readable on a very small
  // tile, as the floor of 10 does for the name. If a section is both locked and hidden, the lock
  // is the one that shows.
  const borderRadius = Math.round(0.27 * size)
  const markSize = Math.max(8, Math.round(0.17 * size))
  const markOffset = Math.round(-0.03 * size)
  return (
    <Pressable
      label={isHidden ? `${name}, hidden` : name}
      haptic
      repeats
      pressedOpacity={0.8}
      delayLongPress={160}
      {...press}
      style={{ width: size, height: size }}
    >
      <View style={[styles.tile, { borderRadius }, isHidden && styles.faint]}>
        {/* A stronger one would be too white for the name. */}
        <Blur needsNoVeil intensity={25} style={{ borderRadius }} />
        <View style={[styles.glass, { borderRadius }]} />
        {isHidden && <View style={[styles.dark, { borderRadius }]} />}
        {isPromo ? (
          // A browser draws glass over what isn't in a view of its own.
          <View>
            <Logo size={Math.round(0.45 * size)} color="rgba(255, 255, 255, 0.95)" />
          </View>
        ) : (
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            style={[
              styles.name,
              { fontSize: Math.max(10, Math.round(0.16 * size)) },
              isHidden && styles.faint,
            ]}
          >
            {name}
          </Text>
        )}
      </View>
      {(isLocked || isHidden) && (
        <View style={[styles.mark, { top: markOffset, left: markOffset }]}>
          <Ionicons name={isLocked ? 'lock-closed' : 'eye-off'} size={markSize} color="white" />
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.15)',
  },
  faint: { opacity: 0.6 },
  glass: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.26)',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  dark: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  name: { color: 'white', fontWeight: '600', textAlign: 'center' },
  mark: { position: 'absolute', padding: 2, borderRadius: 8, backgroundColor: 'rgba(0, 0, 0, 0.65)' },
})
