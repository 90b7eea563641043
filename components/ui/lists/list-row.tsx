/*
 * Lays out a row with an optional icon, a title, a subtitle and a value at the right. Whether
 * onPress is given decides the rest: with it the row can be pressed and ends in an arrow by
 * default, without it the row is a plain view.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { ThemedText } from '../text/themed-text'

type Props = {
  title: string
  subtitle?: string
  /** The current setting, shown at the right. */
  value?: string
  valueColor?: string
  /** An icon's name, or any element. */
  left?: FeatherName | ReactElement
  /** Replaces the arrow of a row that leads somewhere. */
  right?: ReactElement
  destructive?: boolean
  onPress?(): unknown
}

export function ListRow({ title, subtitle, value, valueColor, left, right, destructive, onPress }: Props) {
  // Built once for both kinds of row. A string in left is taken as an icon name, while an element
  // is shown as it is. right appears with or without onPress, and the arrow only fills in for it.
  const content = (
    <>
      {typeof left === 'string' ? <Feather name={left} size={20} color={Colors.icon} /> : left}
      <View style={styles.texts}>
        <ThemedText color={destructive ? 'destructive' : undefined} weight="500">
          {title}
        </ThemedText>
        {subtitle && (
          <ThemedText type="small" color="textTertiary">
            {subtitle}
          </ThemedText>
        )}
      </View>
      {value && (
        <ThemedText
          numberOfLines={1}
          type="paragraph"
          style={[styles.value, valueColor && { color: valueColor }]}
        >
          {value}
        </ThemedText>
      )}
      {right ??
        (onPress && (
          <Feather
            name="chevron-right"
            size={20}
            color={destructive ? Colors.destructive : Colors.iconLight}
          />
        ))}
    </>
  )
  if (!onPress) return <View style={styles.row}>{content}</View>
  // The label joins what is there: title 'Currency' and value 'USD' become 'Currency, USD', with
  // no gap for the missing subtitle.
  return (
    <Pressable
      label={[title, subtitle, value].filter(Boolean).join(', ')}
      onPress={onPress}
      style={styles.row}
    >
      {content}
    </Pressable>
  )
}

/**
 * The texts take the free width and push the value to the right, while a long value stops at half
 * the row.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
  },
  texts: { flex: 1, gap: 2 },
  value: { maxWidth: '50%' },
})
