import {
  type ComponentProps,
  type ReactElement,
  type Ref,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'

export type InputProps = ComponentProps<typeof TextInput> & {
  ref?: Ref<TextInput>
  /** What a screen reader says. */
  label: string
  left?: ReactElement
  right?: ReactElement
  invalid?: boolean
  /** For an input on a grey card. */
  onCard?: boolean
  boxStyle?: StyleProp<ViewStyle>
}

/** The box she types in, with room for something at either end. All text fields are built on this. */
export function Input({
  ref,
  label,
  left,
  right,
  invalid = false,
  onCard = false,
  boxStyle,
  style,
  onFocus,
  onBlur,
  ...input
}: InputProps) {
  const field = useRef<TextInput>(null)
  useImperativeHandle<TextInput | null, TextInput | null>(ref, () => field.current)
  const [focused, setFocused] = useState(false)
  const { multiline, editable = true } = input
  return (
    <View
      // A tap beside the text, as on a "$", also puts the cursor into it. Buttons in the box keep their taps.
      onStartShouldSetResponder={({ target }) => editable && target !== field.current}
      onResponderRelease={event => {
        // Otherwise a browser takes the cursor away again, since the "$" itself can't have it.
        event.preventDefault()
        field.current?.focus()
      }}
      style={[
        styles.box,
        onCard && styles.onCard,
        focused && styles.focused,
        invalid && styles.invalid,
        !editable && styles.locked,
        boxStyle,
      ]}
    >
      {left}
      <TextInput
        ref={field}
        aria-label={label}
        placeholderTextColor={Colors.textPlaceholder}
        selectionColor={Colors.primary}
        onFocus={event => {
          setFocused(true)
          onFocus?.(event)
        }}
        onBlur={event => {
          setFocused(false)
          onBlur?.(event)
        }}
        // With `blurOnSubmit` alone, the return key still inserts a line break in a browser.
        onSubmitEditing={() => {}}
        style={[styles.text, multiline && styles.lines, style]}
        {...input}
      />
      {right}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  onCard: { backgroundColor: Colors.background },
  focused: { borderColor: Colors.primary },
  invalid: { borderColor: Colors.error },
  locked: { opacity: 0.5 },
  text: {
    flex: 1,
    minWidth: 0,
    paddingVertical: spacing.m,
    fontSize: fontSize.text,
    color: Colors.textPrimary,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  lines: { minHeight: 96, textAlignVertical: 'top' },
})
