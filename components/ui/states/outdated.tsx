/*
 * Draws a tinted bar with a message and a button to try again. It keeps no state, so the caller
 * decides when it is there and what a retry does.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Button } from '../buttons/button'
import { SpokenText } from '../text/spoken-text'

/** Shown above a list that could not be refreshed. `text` says what she sees instead. */
export const Outdated = ({ text, onRetry }: { text: string; onRetry(): unknown }) => (
  <View role="status" style={styles.row}>
    <SpokenText type="small" style={styles.text}>
      {text}
    </SpokenText>
    <Button kind="plain" label="Try again" onPress={onRetry} style={styles.retry} />
  </View>
)

/**
 * `flex: 1` gives the text all the width that the button leaves, so a long message wraps beside
 * it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: spacing.l,
    marginBottom: spacing.s,
    paddingLeft: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  text: { flex: 1 },
  retry: { minHeight: 44 },
})
