import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { formatDisplayFromDigits, toDigits } from '@/utils/phone'
import { ThemedText } from '../text/themed-text'
import { TextField } from './text-field'

type Props = Omit<ComponentProps<typeof TextField>, 'value' | 'onChangeText' | 'left'> & {
  digits: string
  /** Ten digits are a complete number; more belong to another country. */
  onChangeDigits(digits: string): void
}

/** A field for American phone numbers, which shows them the way people write them. */
export const PhoneField = ({ digits, onChangeDigits, ...field }: Props) => (
  <TextField
    left={
      <View style={styles.country}>
        <ThemedText color="textSecondary">+1</ThemedText>
      </View>
    }
    placeholder="(555) 123-4567"
    value={formatDisplayFromDigits(digits)}
    onChangeText={text => onChangeDigits(toDigits(text))}
    inputMode="tel"
    autoComplete="tel"
    {...field}
  />
)

const styles = StyleSheet.create({
  country: { paddingRight: spacing.m, borderRightWidth: 1, borderColor: Colors.border },
})
