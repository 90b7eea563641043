import type { PropsWithChildren, ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

type Props = PropsWithChildren<{
  label: string
  /** For the `aria-labelledby` of a text field, which Android needs to name it once it holds text. */
  labelId?: string
  /** At the right end of the label's line. */
  corner?: ReactElement
  /** Explains the field before she fills it in. */
  intro?: string
}>

/** A part of a form: the label, and below it whatever she answers with. */
export const Field = ({ label, labelId, corner, intro, children }: Props) => (
  <View style={styles.field}>
    <View style={styles.line}>
      <ThemedText id={labelId} type="label" color="textLabel" weight="500">
        {label}
      </ThemedText>
      {corner}
    </View>
    {intro && <ThemedText type="small">{intro}</ThemedText>}
    {children}
  </View>
)

const styles = StyleSheet.create({
  field: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.s },
})
