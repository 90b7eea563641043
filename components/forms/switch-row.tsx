/*
 * Puts a label and a Switch at the two ends of a padded row. The props are those of Switch, and
 * the label serves twice: it is drawn as text and also passed on to the switch.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Switch } from '../ui/fields/switch'
import { ThemedText } from '../ui/text/themed-text'

export const SwitchRow = (props: ComponentProps<typeof Switch>) => (
  <View style={styles.row}>
    <ThemedText>{props.label}</ThemedText>
    <Switch {...props} />
  </View>
)

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
})
