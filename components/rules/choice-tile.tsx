/*
 * Draws a Dropdown whose trigger is a tile with the label, the current choice and a hint.
 * Everything about choosing is passed on to the Dropdown, which hands back the text of the choice
 * and whether it is open.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Dropdown, DropdownChevron } from '../ui/fields/dropdown'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Takes what Dropdown takes, except for the trigger, which is drawn here. Value ties options,
 * value and onChange together, so a list of numbers also reports a number.
 */
type Props<Value extends string | number> = Omit<ComponentProps<typeof Dropdown<Value>>, 'renderTrigger'> & {
  hint: string
  tooltip?: string
}

/** A setting with several options, the chosen one in large letters. */
export const ChoiceTile = <Value extends string | number>({ hint, tooltip, ...dropdown }: Props<Value>) => (
  <View style={styles.place}>
    <Dropdown
      {...dropdown}
      renderTrigger={(choice, isOpen) => (
        <View style={[styles.tile, isOpen && styles.open]}>
          <View style={styles.texts}>
            <ThemedText type="caption" weight="600" style={styles.caption}>
              {dropdown.label}
            </ThemedText>
            <ThemedText type="subtitle">{choice}</ThemedText>
            <ThemedText type="small">{hint}</ThemedText>
          </View>
          <DropdownChevron isOpen={isOpen} />
        </View>
      )}
    />
    {/* On top of the tile rather than inside, because a button can't contain another button. */}
    {tooltip && (
      <View style={styles.tooltip}>
        <InfoTooltip text={tooltip} />
      </View>
    )}
  </View>
)

/**
 * The tile always has a border, transparent while closed, so opening changes only its colour and
 * nothing shifts by a pixel. The tooltip is placed relative to the outer view, whose margin lies
 * outside it, so its offsets count from the tile's own edges.
 */
const styles = StyleSheet.create({
  place: { marginTop: spacing.m },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  open: { borderColor: Colors.buttonAccent, boxShadow: '0 4px 12px rgba(0, 0, 0, 0.1)' },
  texts: { flex: 1 },
  caption: { textTransform: 'uppercase' },
  tooltip: { position: 'absolute', top: spacing.m, right: spacing.m + 3 },
})
