/*
 * Shows a setting as a row in one of two forms: texts with a switch beside them, or a checkbox row
 * that is pressed as a whole. Both share the same texts and the same derived state, and both
 * report the wanted value through `onToggle` without storing it. A warning can follow below the
 * texts, outside the pressable part, so that it can have a press of its own.
 */
import Feather from '@expo/vector-icons/Feather'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { InfoTooltip } from '../fields/info-tooltip'
import { Switch } from '../fields/switch'
import { IconTile, tileSize } from '../surfaces/icon-tile'
import { ThemedText } from '../text/themed-text'

type Props = {
  title: string
  description: string
  /** An explanation behind a small icon beside the title. Not for a row that can be pressed as a whole. */
  tooltip?: string
  /**
   * Ignored when `showCheckbox` is set, because the circle takes its place.
   */
  icon?: FeatherName
  /**
   * The setting's own value, which the row may show as off while the master setting is off.
   */
  isEnabled?: boolean
  isDisabled?: boolean
  /** The master setting is off, so this one is off too. */
  isMasterDisabled?: boolean
  /**
   * Gets the value she wants, not the current one. Without it, the control can still be pressed
   * but changes nothing.
   */
  onToggle?(value: boolean): void
  /** Shows a circle instead of the switch. Pressing anywhere on the row ticks it. */
  showCheckbox?: boolean
  warningText?: string
  /**
   * Turns the warning into a button. It stays pressable when the setting itself is disabled.
   */
  onWarningPress?(): void
  style?: StyleProp<ViewStyle>
}

/** One row of a settings list. */
export function SettingCard({
  title,
  description,
  tooltip,
  icon,
  isEnabled = false,
  isDisabled = false,
  isMasterDisabled = false,
  onToggle,
  showCheckbox = false,
  warningText,
  onWarningPress,
  style,
}: Props) {
  const disabled = isDisabled || isMasterDisabled
  // A master setting that is off hides the stored value, while `isDisabled` alone keeps it
  // visible. With `isEnabled` true, `isMasterDisabled` gives a greyed row that is off, and
  // `isDisabled` gives a greyed row that is on.
  const isOn = isEnabled && !isMasterDisabled
  // How far the title is from the left edge, so that the warning lines up with it. A circle of 20
  // gives 20 plus the gap; with neither circle nor icon it is 0. The gap has to match the one in
  // `styles.words`.
  const textStart = showCheckbox ? circleSize + spacing.m : icon ? tileSize + spacing.m : 0

  // Built once, because the two forms differ in what wraps these texts: a pressable for the
  // checkbox, a plain view beside a switch.
  const words = (
    <>
      {showCheckbox ? (
        <View style={[styles.circle, isOn && styles.ticked]}>
          {isOn && <Feather name="check" size={12} color={Colors.textInverse} />}
        </View>
      ) : (
        icon && (
          <IconTile style={disabled && styles.fadedTile}>
            <Feather name={icon} size={20} color={Colors.primary} />
          </IconTile>
        )
      )}
      <View style={styles.texts}>
        <View style={styles.titleLine}>
          <ThemedText
            type="body"
            color={disabled ? 'textTertiary' : undefined}
            weight="600"
            style={styles.title}
          >
            {title}
          </ThemedText>
          {tooltip && <InfoTooltip text={tooltip} />}
        </View>
        <ThemedText type="small" color={disabled ? 'textTertiary' : undefined}>
          {description}
        </ThemedText>
      </View>
    </>
  )

  // The checkbox sends the opposite of `isEnabled`, not of `isOn`. The two differ only while the
  // master setting is off, and then the row is disabled and can't be pressed.
  return (
    <View style={[styles.card, style]}>
      <View style={styles.row}>
        <View style={styles.main}>
          {showCheckbox ? (
            <Pressable
              role="checkbox"
              label={`${title}, ${description}`}
              checked={isOn}
              disabled={disabled}
              haptic
              onPress={() => onToggle?.(!isEnabled)}
              style={styles.words}
            >
              {words}
            </Pressable>
          ) : (
            <View style={styles.words}>{words}</View>
          )}
          {warningText && (
            <View style={[styles.warning, { marginLeft: textStart }]}>
              {onWarningPress ? (
                <Pressable label={warningText} haptic hitSlop={13} onPress={onWarningPress}>
                  <ThemedText type="small" color="warningDark" weight="600">
                    {warningText}
                  </ThemedText>
                </Pressable>
              ) : (
                <ThemedText type="small" color="warningDark">
                  {warningText}
                </ThemedText>
              )}
            </View>
          )}
        </View>
        {!showCheckbox && (
          <View style={styles.control}>
            <Switch label={title} value={isOn} disabled={disabled} onChange={value => onToggle?.(value)} />
          </View>
        )}
      </View>
    </View>
  )
}

/**
 * The circle's corner radius below is written out as 10, half of this, so the two have to change
 * together. `textStart` reads it as well.
 */
const circleSize = 20

/**
 * The texts ask for a width of 180 and grow from there. Once 180, the gap and the switch no longer
 * fit side by side, the switch wraps to a line of its own, where its automatic margin keeps it on
 * the right. The warning's negative margin cancels the padding above it except for 2, the same
 * distance as between title and description.
 */
const styles = StyleSheet.create({
  card: { borderBottomWidth: 1, borderColor: Colors.separatorLight, overflow: 'visible' },
  // When text is large, the controls move below it.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.m },
  main: { flexGrow: 1, flexShrink: 1, flexBasis: 180 },
  control: { marginLeft: 'auto' },
  words: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.m,
  },
  circle: {
    width: circleSize,
    height: circleSize,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: Colors.borderLight,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: Colors.buttonAccent, backgroundColor: Colors.buttonAccent },
  fadedTile: { opacity: 0.5 },
  texts: { flex: 1, gap: 2 },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
  /** Makes up for the padding below the description, so that the warning follows closely. */
  warning: { marginTop: 2 - spacing.m, marginBottom: spacing.m },
})
