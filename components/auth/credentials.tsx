/*
 * Renders the e-mail and password fields and the error text that goes with such forms. The parent
 * owns both values and gets each change through the callbacks; what is kept here is whether the
 * password can be read. The return key leads from the e-mail field to the password field, and from
 * there to the parent's submit handler.
 */
import Feather from '@expo/vector-icons/Feather'
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { SpokenText } from '../ui/text/spoken-text'

/**
 * The values are handed on exactly as typed, so trimming and checking for empty fields are up to
 * the parent.
 */
type Props = {
  email: string
  onChangeEmail(email: string): void
  password: string
  onChangePassword(password: string): void
  /** Called when she presses the return key in the last field. */
  onSubmit(): unknown
  /** She is choosing a new password. */
  isNew?: boolean
}

/** E-mail address and password. She can show the password while she types it. */
export function Credentials({
  email,
  onChangeEmail,
  password,
  onChangePassword,
  onSubmit,
  isNew = false,
}: Props) {
  // Starts hidden on each mount. The eye button shows the action that a press would take, not the
  // current state.
  const [isVisible, setVisible] = useState(false)
  // Lets the return key of the first field move the focus here. That field uses the submit
  // behaviour "submit", which keeps it from blurring first, so the keyboard stays up in between.
  const passwordField = useRef<TextInput>(null)
  return (
    <View style={styles.fields}>
      <TextField
        label="Email"
        placeholder="Email"
        value={email}
        onChangeText={onChangeEmail}
        inputMode="email"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <TextField
        ref={passwordField}
        label="Password"
        placeholder="Password"
        value={password}
        onChangeText={onChangePassword}
        secureTextEntry={!isVisible}
        autoComplete={isNew ? 'new-password' : 'current-password'}
        autoCapitalize="none"
        autoCorrect={false}
        enterKeyHint="go"
        onSubmitEditing={onSubmit}
        right={
          <Pressable
            label={isVisible ? 'Hide password' : 'Show password'}
            haptic
            repeats
            onPress={() => setVisible(!isVisible)}
            style={styles.eye}
          >
            <Feather name={isVisible ? 'eye-off' : 'eye'} size={18} color={Colors.textSecondary} />
          </Pressable>
        }
      />
    </View>
  )
}

/** Tells her why something failed. An empty text shows nothing. */
export const ErrorText = ({ children }: { children: string }) =>
  children !== '' && (
    <SpokenText role="alert" type="label" color="error" style={styles.error}>
      {children}
    </SpokenText>
  )

/**
 * The eye keeps its full touch size; the negative margin moves it towards the field's edge instead
 * of making it smaller.
 */
const styles = StyleSheet.create({
  fields: { gap: spacing.l },
  eye: {
    width: touchSize,
    height: touchSize,
    marginRight: -spacing.m,
    alignItems: 'center',
    justifyContent: 'center',
  },
  error: { textAlign: 'center', backgroundColor: Colors.background },
})
