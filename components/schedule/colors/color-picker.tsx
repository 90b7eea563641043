/*
 * Lists the available appointment colours as a group of radio buttons in a modal and reports the
 * one she presses. It keeps no state: the parent decides whether it is visible and which colour is
 * ticked. The dot beside each name is exported, so other screens can show a colour the same way.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { APPOINTMENT_COLORS, getColorById } from '@/utils/appointment-colors'
import { Pressable } from '../../ui/buttons/pressable'
import { Tick } from '../../ui/fields/tick-row'
import { CustomModal } from '../../ui/layers/custom-modal'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  visible: boolean
  /**
   * With null, no colour is ticked.
   */
  colorId: number | null
  onClose(): void
  onChoose(colorId: number): void
}

export const ColorPicker = ({ visible, colorId, onClose, onChoose }: Props) => (
  <CustomModal visible={visible} onClose={onClose} title="Select Color" height="70%" showSaveButton={false}>
    <View role="radiogroup" style={styles.colors}>
      {APPOINTMENT_COLORS.map(({ id, name }) => (
        <Pressable
          key={id}
          role="radio"
          label={name}
          checked={id === colorId}
          haptic
          onPress={() => {
            // The picker closes at once and doesn't wait for the choice to be saved. Pressing the
            // colour that is already ticked reports it again.
            onChoose(id)
            onClose()
          }}
          style={styles.color}
        >
          <ColorDot colorId={id} />
          <ThemedText style={styles.name}>{name}</ThemedText>
          {id === colorId && <Tick checked />}
        </Pressable>
      ))}
    </View>
  </CustomModal>
)

/**
 * Reads the gradient without a check, so it relies on `getColorById` giving a colour for null too.
 */
export const ColorDot = ({ colorId }: { colorId: number | null }) => (
  <View style={[styles.dot, { backgroundColor: getColorById(colorId).gradient[1] }]} />
)

const styles = StyleSheet.create({
  colors: { paddingHorizontal: spacing.l, paddingVertical: spacing.s },
  color: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  name: { flex: 1 },
  dot: { width: 20, height: 20, borderRadius: 10 },
})
