/*
 * Shows the application form for the affiliate program in a sheet, or a confirmation once she has
 * applied. The sheet's own cancel and save buttons are off: an X closes it and a button below the
 * form submits. Submitting checks all fields against one table of rules, marks the wrong ones, and
 * sends only if there are none. The values live in the form hook, while the list of marked fields
 * lives in the sheet and is handed down, so the form changes it through a callback.
 */
import Feather from '@expo/vector-icons/Feather'
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { sendAffiliateApplication } from '@/hooks/data/affiliate'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { AffiliateApplication } from '@/services/help/support'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { UsernameField } from '../ui/fields/username-field'
import { CustomModal } from '../ui/layers/custom-modal'
import { playMediumImpact } from '../ui/motion/haptics'
import { EmptyState } from '../ui/states/empty-state'
import { IconCircle } from '../ui/surfaces/icon-circle'
import { ThemedText } from '../ui/text/themed-text'

type Props = { visible: boolean; hasApplied: boolean; onClose(): void }

/** Where she applies to make content about the app. */
export function AffiliateProgramModal({ visible, hasApplied, onClose }: Props) {
  // Kept here, so that a reopened sheet still marks the fields she has to correct.
  const [wrong, setWrong] = useState<Field[]>([])
  // Only the X gives the haptic tap. When the sheet itself asks to close, it calls `onClose`
  // directly.
  const close = () => {
    playMediumImpact()
    onClose()
  }
  return (
    <CustomModal
      visible={visible}
      title="Affiliate Program"
      showCancelButton={false}
      showSaveButton={false}
      customRightButton={
        <Pressable label="Close" onPress={close} style={styles.close}>
          <Feather name="x" size={24} color={Colors.textPrimary} />
        </Pressable>
      }
      onClose={onClose}
    >
      {hasApplied ? (
        <EmptyState
          icon="check-circle"
          title="Application Submitted"
          text="You've already submitted an application to our affiliate program. We'll review your application and reach out to you soon with more information 💌"
        />
      ) : (
        <Application wrong={wrong} onChangeWrong={setWrong} onClose={onClose} />
      )}
    </CustomModal>
  )
}

/**
 * Follows the application type, so a field added there must also get an empty value and a rule
 * below before this compiles.
 */
type Field = keyof AffiliateApplication

const nothing: AffiliateApplication = { name: '', age: '', instagramUsername: '', tiktokUsername: '' }

/**
 * Each rule says whether a value is wrong, not whether it is right. The usernames need no trimming
 * here, because `toUsername` has already turned blank input into an empty string.
 */
const problems: Record<Field, { text: string; isIn(value: string): boolean }> = {
  name: { text: 'Please enter your name', isIn: name => !name.trim() },
  age: {
    text: 'Please enter a valid age (13+)',
    // Takes digits with an optional decimal part and nothing else. "13" and " 13.5 " pass; "12.9"
    // is too low, and "", "-14" and "1e2" fail the pattern. The pattern is needed beside the
    // comparison because `Number` alone would read "1e2" as 100.
    isIn: age => !/^\d+(\.\d+)?$/.test(age.trim()) || Number(age) < 13,
  },
  instagramUsername: { text: 'Please enter your Instagram username', isIn: name => !name },
  tiktokUsername: { text: 'Please enter your TikTok username', isIn: name => !name },
}

/**
 * `Object.keys` is typed as plain strings, hence the cast. It holds as long as the table has no
 * keys besides the fields.
 */
const fields = Object.keys(problems) as Field[]

/** Puts one "@" in front of what she typed and removes any others. */
function toUsername(typed: string): string {
  const name = typed.replaceAll('@', '')
  return name.trim() && `@${name}`
}

type ApplicationProps = { wrong: Field[]; onChangeWrong(wrong: Field[]): void; onClose(): void }

function Application({ wrong, onChangeWrong, onClose }: ApplicationProps) {
  const userId = useUserId()
  const form = useForm('affiliate_application', nothing, { close: onClose })
  // The alerts hang on the mutation, so they report the result of the request itself. A form that
  // fails the checks never gets this far and shows its errors at the fields instead.
  const { mutateAsync } = useMutation({
    mutationFn: () => sendAffiliateApplication(userId, form.values),
    onSuccess: () =>
      showAlert(
        'Application Submitted!',
        "Thanks for applying to our affiliate program! We'll reach out to you soon with more information 💌",
      ),
    onError: error =>
      showAlert('Error', whyNot(error, 'Failed to submit application. Please try again later.')),
  })

  // Puts the keyboard away first, so that it doesn't cover the marked fields or the alert.
  const submit = () => {
    playMediumImpact()
    Keyboard.dismiss()
    // Looks at every field and doesn't stop at the first problem, so she sees all that is missing
    // at once. With an empty name and an age of 12, both are marked.
    const found = fields.filter(field => problems[field].isIn(form.values[field]))
    // Also runs when nothing is wrong, which clears the marks of an earlier attempt.
    onChangeWrong(found)
    // With problems found, nothing is sent and the button gets undefined back. Otherwise the form
    // hook runs the request, which is why `form.isSaving` can drive the busy look below.
    return found.length ? undefined : form.submit(() => outcomeOf(mutateAsync()))
  }

  /** An error goes away as soon as the field is right. New ones only appear when she tries to send again. */
  const propsOf = (field: Field, clean = (typed: string) => typed) => ({
    value: form.values[field],
    error: wrong.includes(field) ? problems[field].text : undefined,
    // Cleans first, so the stored value and the checked value are the same. The check uses `value`
    // because `form.values` still holds the text from before this keystroke. A field is only ever
    // taken off the list here, never added.
    onChangeText(typed: string) {
      const value = clean(typed)
      form.change({ [field]: value })
      if (!problems[field].isIn(value)) onChangeWrong(wrong.filter(one => one !== field))
    },
  })

  return (
    <View style={styles.content}>
      <View style={styles.offer}>
        <IconCircle icon="star" />
        <ThemedText role="heading" type="subtitle" style={styles.title}>
          Join Our Affiliate Program
        </ThemedText>
        <ThemedText type="hint" style={styles.text}>
          We're looking for passionate beauty professionals and content creators to join our affiliate
          program! As an affiliate, you'll earn money by creating content about Orvi and sharing your
          experience with your audience.
        </ThemedText>
      </View>
      <View style={[styles.fields, form.isSaving && styles.resting]}>
        <ThemedText role="heading" weight="700">
          Application Details
        </ThemedText>
        <TextField
          label="Full Name *"
          placeholder="Your full name"
          autoComplete="name"
          {...propsOf('name')}
        />
        <TextField label="Age *" placeholder="Your age" keyboardType="number-pad" {...propsOf('age')} />
        <UsernameField
          label="Instagram Username *"
          placeholder="@username"
          {...propsOf('instagramUsername', toUsername)}
        />
        <UsernameField
          label="TikTok Username *"
          placeholder="@username"
          {...propsOf('tiktokUsername', toUsername)}
        />
      </View>
      <Button
        label="Submit Application"
        busy={form.isSaving}
        busyText="Submitting..."
        restingOpacity={0.6}
        onPress={submit}
      />
    </View>
  )
}

/**
 * While the application is being sent, the fields fade to the same 0.6 as the button and take no
 * touches, so the answers can't be changed by tapping into them.
 */
const styles = StyleSheet.create({
  close: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  content: { gap: spacing.l, padding: spacing.l },
  offer: {
    alignItems: 'center',
    gap: spacing.xs,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  title: { textAlign: 'center' },
  text: { textAlign: 'center' },
  fields: {
    gap: spacing.l,
    padding: spacing.l,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.l,
  },
  resting: { opacity: 0.6, pointerEvents: 'none' },
})
