/*
 * Draws a search box whose text belongs to the caller: typing and the clear button both report
 * through `onChangeText`, and the box shows whatever `value` comes back.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Pressable } from '../buttons/pressable'
import { Input, type InputProps } from './input'

type Props = Pick<InputProps, 'autoFocus' | 'onSubmitEditing' | 'onFocus' | 'onBlur'> & {
  value: string
  onChangeText(text: string): void
  /** Says what is searched, also to a screen reader. */
  placeholder: string
}

/**
 * The other props are spread last, but `Props` admits just focus and submit settings there, so the
 * search settings above them hold. The clear button sends an empty string and goes away once the
 * caller passes that back.
 */
export function SearchField({ value, onChangeText, placeholder, ...input }: Props) {
  return (
    <Input
      role="searchbox"
      label={placeholder}
      placeholder={placeholder}
      value={value}
      onChangeText={onChangeText}
      autoCapitalize="none"
      autoCorrect={false}
      enterKeyHint="search"
      left={<Feather name="search" size={18} color={Colors.icon} />}
      right={
        value ? (
          <Pressable label="Clear search" onPress={() => onChangeText('')} style={styles.clear}>
            <Feather name="x-circle" size={18} color={Colors.icon} />
          </Pressable>
        ) : undefined
      }
      {...input}
    />
  )
}

const styles = StyleSheet.create({
  clear: {
    width: touchSize,
    height: touchSize,
    marginRight: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
