import { useState } from 'react'
import { StyleSheet, TextInput, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useFirstField } from '@/hooks/use-first-field'
import { ThemedText } from '../text/themed-text'

const length = 6
const places = Array.from({ length }, (_, place) => place)

type Props = {
  label: string
  value: string
  /** Receives only digits, at most six. */
  onChangeText(code: string): void
  /** Called when she presses the return key after entering the whole code. */
  onSubmit?(): unknown
  /** Draws a border around the next box alone, and not also around those she has filled. */
  marksOnlyNext?: boolean
}

/** Six boxes for a code that came by text or e-mail. The field takes the focus as soon as it appears. */
export function CodeField({ label, value, onChangeText, onSubmit, marksOnlyNext = false }: Props) {
  const [focused, setFocused] = useState(false)
  const input = useFirstField()
  return (
    <View style={styles.boxes}>
      {places.map(place => (
        <View
          key={place}
          style={[
            styles.box,
            !marksOnlyNext && place < value.length && styles.filled,
            focused && place === value.length && styles.next,
          ]}
        >
          <ThemedText type="headline" weight="600">
            {value[place]}
          </ThemedText>
        </View>
      ))}
      <TextInput
        ref={input}
        aria-label={label}
        value={value}
        onChangeText={text => onChangeText(text.replace(/\D/g, '').slice(0, length))}
        autoComplete="one-time-code"
        inputMode="numeric"
        enterKeyHint="go"
        onSubmitEditing={value.length === length ? onSubmit : undefined}
        caretHidden
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.input}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s },
  box: {
    flexGrow: 1,
    flexBasis: 0,
    maxWidth: 52,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  filled: { borderColor: Colors.primary },
  next: { borderColor: Colors.buttonAccent, boxShadow: `0 0 8px ${Colors.buttonAccent}66` },
  /** Lies over the boxes, so that a touch on any of them opens the keyboard. */
  input: { ...StyleSheet.absoluteFill, opacity: 0 },
})
