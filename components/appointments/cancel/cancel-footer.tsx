/*
 * Draws the bar that holds the cancel button, with glass behind it and room below for the device's
 * safe area.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, spacing } from '@/constants/layout'
import { Button } from '../../ui/buttons/button'
import { GlassContainer } from '../../ui/surfaces/glass-container'

type Props = { disabled: boolean; busy: boolean; onPress(): unknown }

export function CancelFooter(button: Props) {
  const { bottom } = useSafeAreaInsets()
  // Takes the larger of the two, so a device without a bottom inset still gets `spacing.l` below
  // the button.
  return (
    <View style={[styles.footer, { paddingBottom: Math.max(bottom, spacing.l) }]}>
      <GlassContainer backgroundOnly intensity={25} borderRadius={0} />
      <Button label="Cancel Appointment" restingOpacity={0.7} {...button} style={styles.button} />
    </View>
  )
}

/**
 * The width limit subtracts the side padding twice, so the button is as wide as the content of a
 * padded column.
 */
const styles = StyleSheet.create({
  footer: { paddingHorizontal: spacing.l, paddingTop: spacing.m },
  button: {
    width: '100%',
    maxWidth: columnWidth - 2 * spacing.l,
    alignSelf: 'center',
    backgroundColor: Colors.error,
  },
})
