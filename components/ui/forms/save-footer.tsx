/*
 * Lays out one or two buttons on a glass bar and passes presses straight to the caller, which also
 * owns the saving state.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { column, spacing } from '@/constants/layout'
import { Button } from '../buttons/button'
import { GlassContainer } from '../surfaces/glass-container'

type Props = {
  onSave(): unknown
  /**
   * Without it there is no back button, and the save button takes the whole width.
   */
  onCancel?(): unknown
  saveText?: string
  cancelText?: string
  disabled?: boolean
  /** For when the back button does more than go back, such as refusing a request. */
  cancelDisabled?: boolean
  /**
   * Reaches the save button alone. The back button stays usable during a save unless
   * `cancelDisabled` is set too.
   */
  loading?: boolean
}

/** "Back" and "Save", at the bottom of a `FormScreen`. */
export function SaveFooter({
  onSave,
  onCancel,
  saveText = 'Save',
  cancelText = 'Back',
  disabled = false,
  cancelDisabled = false,
  loading = false,
}: Props) {
  // The inset is added inside the glass, so the bar reaches the bottom edge while the buttons stay
  // above it.
  const { bottom } = useSafeAreaInsets()
  return (
    <GlassContainer borderRadius={0} intensity={80} androidFallbackColor="rgba(255, 255, 255, 0.85)">
      <View style={[styles.buttons, { paddingBottom: bottom + spacing.m }]}>
        {onCancel && (
          <Button
            label={cancelText}
            kind="secondary"
            disabled={cancelDisabled}
            onPress={onCancel}
            style={styles.button}
          />
        )}
        <Button
          label={saveText}
          kind={disabled ? 'secondary' : 'primary'}
          disabled={disabled}
          busy={loading}
          busyText="Saving..."
          onPress={onSave}
          style={styles.button}
        />
      </View>
    </GlassContainer>
  )
}

/**
 * A basis of 0 with equal growth makes both buttons equally wide, however long their texts are.
 */
const styles = StyleSheet.create({
  buttons: {
    ...column,
    flexDirection: 'row',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
  },
  button: { flexGrow: 1, flexBasis: 0 },
})
