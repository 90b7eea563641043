/*
 * Shows a row with the chosen section's name, its state and a switch, and a hint beneath. It keeps
 * no state: `onToggle` reports the press, and the label follows once `isVisible` comes back
 * changed.
 */
import { StyleSheet, Text, View } from 'react-native'
import { Switch } from '../../ui/fields/switch'
import { Blur } from '../../ui/surfaces/blur'
import { useEditModeSizes } from './use-edit-mode-sizes'

type Props = {
  /** The name of the chosen section. */
  title?: string
  /** Undefined if there is nothing to show or hide. */
  isVisible?: boolean
  onToggle(): void
  tip: string
}

/** Shows or hides the section that she has chosen. */
export function LayerPanel({ title, isVisible, onToggle, tip }: Props) {
  const { sized, scale } = useEditModeSizes()
  // Undefined doesn't count as hidden: with nothing to switch, the row has no switch and its title
  // isn't muted.
  const isHidden = isVisible === false
  const small = { fontSize: sized(11) }
  // Without a title the row gets white at 8 %, with a hidden section 5 % and otherwise 12 %. The
  // missing title is checked first, so it wins over `isVisible`.
  const white = !title ? 0.08 : isHidden ? 0.05 : 0.12
  return (
    <View style={styles.panel}>
      <View style={[styles.row, { minHeight: sized(36), backgroundColor: `rgba(255, 255, 255, ${white})` }]}>
        <Blur intensity={60} tint="dark" style={styles.shape} />
        <Text numberOfLines={1} style={[styles.title, { fontSize: sized(13) }, isHidden && styles.muted]}>
          {title ?? 'Section Manager'}
        </Text>
        {isVisible !== undefined && (
          <>
            <Text style={[styles.label, small, isHidden && styles.muted]}>
              {isVisible ? 'Visible' : 'Hidden'}
            </Text>
            <View style={{ transform: [{ scale: 0.88 * scale }] }}>
              <Switch isOnGlass label={`Show ${title}`} value={isVisible} onChange={onToggle} />
            </View>
          </>
        )}
      </View>
      <Text style={[styles.tip, small]}>{tip}</Text>
    </View>
  )
}

/**
 * `title` takes the free width and so pushes the label and the switch to the right. `muted` has to
 * come last in the style arrays to override the white.
 */
const styles = StyleSheet.create({
  panel: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12, borderRadius: 12 },
  shape: { borderRadius: 12 },
  title: { flex: 1, color: 'white', fontWeight: '600' },
  label: { color: 'white', fontWeight: '500' },
  muted: { color: 'rgba(255, 255, 255, 0.7)' },
  tip: { color: 'rgba(255, 255, 255, 0.7)', textAlign: 'center' },
})
