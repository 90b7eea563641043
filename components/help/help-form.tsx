/*
 * Draws the three fields of a support request and the button that sends it. It holds no state: the
 * values, the names of the fields in error and the sending flag come in with `request`, and typing
 * and sending go back through `write` and `submit`. What it adds is an offer to complete the
 * signed-in user's email address once its beginning has been typed.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { useSignedInUser } from '@/platform/sign-in'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import type { useHelpRequest } from './use-help-request'

/**
 * Made by an ancestor, so that what was typed is still there after this form has been unmounted
 * and shown again.
 */
type Props = { request: ReturnType<typeof useHelpRequest> }

/** For writing to the support team. */
export function HelpForm({ request: { values, wrong, isSending, write, submit } }: Props) {
  // Without a signed-in user or a primary address there is nothing to offer, and the form works as
  // usual.
  const address = useSignedInUser()?.primaryEmailAddress?.emailAddress.trim() ?? ''
  // Lower case serves the comparison only. The field keeps what was typed, and the suggestion
  // writes the address in its own case.
  const typed = values.email.trim().toLowerCase()
  // True while the text is a beginning of the address but not yet all of it. For an address that
  // starts with "Studio", typing "stu" brings up the offer and "sty" takes it away.
  const isBegun = typed !== '' && typed !== address.toLowerCase() && address.toLowerCase().startsWith(typed)
  return (
    <View style={styles.card}>
      <View style={[styles.fields, isSending && styles.resting]}>
        <TextField
          label="Name"
          placeholder="Your name"
          autoComplete="name"
          onCard
          value={values.name}
          error={wrong.includes('name') ? 'Please enter your name' : undefined}
          onChangeText={text => write('name', text)}
        />
        <View>
          <TextField
            label="Email"
            placeholder="Your email address"
            keyboardType="email-address"
            autoCapitalize="none"
            autoComplete="email"
            onCard
            value={values.email}
            error={wrong.includes('email') ? 'Please enter a valid email address' : undefined}
            onChangeText={text => write('email', text)}
          />
          {isBegun && (
            <Pressable
              label={`Use ${address}`}
              onPress={() => {
                playMediumImpact()
                // Takes the same way as typing. The field then equals the address, so the
                // suggestion disappears.
                write('email', address)
              }}
              style={styles.suggestion}
            >
              <Feather name="mail" size={16} color={Colors.primaryDark} />
              <ThemedText
                numberOfLines={1}
                type="label"
                color="primaryDark"
                weight="500"
                style={styles.suggested}
              >
                Use {address}
              </ThemedText>
            </Pressable>
          )}
        </View>
        <TextField
          label="How can we help?"
          placeholder="Describe your issue or question"
          multiline
          onCard
          style={styles.message}
          value={values.message}
          error={wrong.includes('message') ? 'Please describe your issue' : undefined}
          onChangeText={text => write('message', text)}
        />
      </View>
      <Button
        label="Submit Request"
        busy={isSending}
        busyText="Submitting..."
        onPress={() => {
          // What `submit` returns is passed on to `Button`, so keep the `return`.
          playMediumImpact()
          return submit()
        }}
      />
    </View>
  )
}

/**
 * `resting` keeps touches from the fields while a request is on its way. The button lies outside
 * that view and shows its own busy state.
 */
const styles = StyleSheet.create({
  card: {
    gap: spacing.xl,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  fields: { gap: spacing.l },
  resting: { opacity: 0.5, pointerEvents: 'none' },
  suggestion: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  suggested: { flexShrink: 1 },
  message: { minHeight: 128 },
})
