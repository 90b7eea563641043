/*
 * Edits a copy of the stored username and saves it once it differs from the stored one, has a
 * valid form and isn't known to be taken. Stored data goes into useSettings, which hands back the
 * draft; each keystroke changes the draft, and validity, availability and the error text are
 * worked out from it again on every render. A successful save sets isSaved, which first switches
 * off the question about unsaved changes and then lets an effect leave for the dashboard. The
 * address in the field's corner follows the draft, but its buttons work only while the draft
 * equals what is stored.
 */
import Feather from '@expo/vector-icons/Feather'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { copyText } from '@/actions/copy-text'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { settings as appSettings } from '@/constants/settings'
import { changeUsername, userQuery, useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { useUnsavedChanges } from '@/hooks/use-unsaved-changes'
import { useUsernameCheck } from '@/hooks/use-username-check'
import { showAlert } from '@/platform/alert'
import { share } from '@/platform/share'
import { logAppError } from '@/services/backend/log'
import { hasFailed } from '@/utils/failure'
import { withoutScheme } from '@/utils/typed-link'
import { isUsername, toUsername } from '@/utils/username'
import { Pressable } from '../ui/buttons/pressable'
import { UsernameField } from '../ui/fields/username-field'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'
import { playLightImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'

const dashboard = '/main/(tabs)/dashboard'

/** The last part of her page's address. */
export function UsernameScreen() {
  const userId = useUserId()
  const user = useRecent(userQuery(userId))
  // Undefined means the user hasn't been read yet, which differs from a user who has no username.
  // The stored name goes through toUsername just like typed text does below, so both sides of the
  // comparison have the same form.
  const stored = user.data === undefined ? undefined : { username: toUsername(user.data?.username ?? '') }
  // Goes from false to true once and is never reset, because the screen is left right afterwards.
  const [isSaved, setSaved] = useState(false)
  const { values, hasChanges, change, ...settings } = useSettings(stored, {
    save: ({ username = '' }) => changeUsername(userId, username),
    // A conflict gives undefined instead of a text. Every other error gives the same general
    // message.
    failure: error => (hasFailed(error, 'conflict') ? undefined : 'Failed to save username'),
    onSaved: () => setSaved(true),
  })
  // The fallback lets the hooks below run before anything has loaded. They can't wait for the
  // early return further down, since React needs the same hooks in each render.
  const username = values?.username ?? ''
  const isValid = isUsername(username)
  // Only a changed name of valid form is handed to the check. The hook itself is still called in
  // every render, as hooks must be.
  const { availability } = useUsernameCheck(hasChanges && isValid ? username : '')
  // Only a definite 'taken' blocks saving. With any other availability she can save, so the save
  // itself may still meet a conflict, which the failure option above treats apart.
  const canSave = hasChanges && isValid && availability !== 'taken'

  // Asks while there is something worth saving or a save is under way. A draft that is invalid or
  // taken makes canSave false, so leaving then drops it without a question.
  useUnsavedChanges((canSave || settings.isSaving) && !isSaved, dashboard, leave => {
    // It is too late to give the change up.
    if (settings.isSaving) return
    // The leave used here is the callback's own parameter, which continues the departure that was
    // held up, and not the screen's leave declared below.
    showAlert('Unsaved Changes', 'You have unsaved changes. Are you sure you want to go back?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Discard', style: 'destructive', onPress: leave },
    ])
  })
  // As an effect event it can be called from the effect without being a dependency, so a new
  // function from useLeave doesn't run the effect again.
  const leave = useEffectEvent(useLeave(dashboard))
  // Not right after saving, because this screen would still ask about unsaved changes.
  useEffect(() => {
    // The effect also runs on mount, when isSaved is still false, so without this test the screen
    // would close as soon as it opened.
    if (isSaved) leave()
  }, [isSaved])

  // The order matters: an unchanged name is never marked as wrong, even if it wouldn't pass
  // today's form, and the form comes before availability because only valid names are checked. She
  // sees one message at most.
  const problem = () => {
    if (!hasChanges) return undefined
    if (!isValid) return 'Username can only contain letters, numbers, and hyphens.'
    if (availability === 'taken') return 'Username is already taken.'
  }

  if (!values) return <SettingsWait reads={[user]} failure="Failed to load username" />
  // hasChanges was taken out of settings above, so it is put back here for the page.
  return (
    <SettingsPage title="Username" settings={{ ...settings, hasChanges }} saveDisabled={!canSave}>
      <View style={styles.about}>
        <Feather name="info" size={16} color={Colors.textSecondary} />
        <ThemedText type="small" style={styles.words}>
          Your username is your unique identifier on the platform. It appears in your profile URL.
        </ThemedText>
      </View>
      <UsernameField
        label="Username"
        placeholder="Enter your username"
        value={username}
        error={problem()}
        corner={username ? <PageAddress username={username} isStored={!hasChanges} /> : undefined}
        onChangeText={text => change({ username: toUsername(text) })}
      />
    </SettingsPage>
  )
}

type AddressProps = { username: string; isStored: boolean }

/** Where her page will be. Until the address is hers, it may be somebody else's, so the buttons don't hand it on. */
function PageAddress({ username, isStored }: AddressProps) {
  const userId = useUserId()
  const address = `${appSettings.publicSiteUrl}/@${username}`

  // The return in the catch ends the function, so the haptic and the success message follow only a
  // copy that worked.
  const copy = async () => {
    try {
      await copyText(address)
    } catch {
      return showAlert('Error', 'Failed to copy link')
    }
    playLightImpact()
    showAlert('Copied!', 'Profile link copied to clipboard')
  }

  // A failed share is logged with the user's id and shows her nothing.
  const send = () =>
    share({ title: 'Share Profile', text: `Check out my profile: ${address}` }).catch(error =>
      logAppError(error, 'shareProfile', 'UsernameScreen', userId),
    )

  return (
    <View style={styles.address}>
      <Feather name="link" size={12} color={Colors.textSecondary} />
      <ThemedText type="caption" numberOfLines={1} ellipsizeMode="head" style={styles.link}>
        {withoutScheme(address)}
      </ThemedText>
      <AddressButton icon="copy" label="Copy the address of your page" disabled={!isStored} onPress={copy} />
      <AddressButton icon="share" label="Share your page" disabled={!isStored} onPress={send} />
    </View>
  )
}

type ButtonProps = { icon: 'copy' | 'share'; label: string; disabled: boolean; onPress(): unknown }

/**
 * Label and onPress reach the Pressable through the spread. The hit area grows from 36 by 28 to 40
 * by 48: 2 at each side and 10 above and below. The sides get less because the two buttons stand
 * next to each other.
 */
const AddressButton = ({ icon, disabled, ...press }: ButtonProps) => (
  <Pressable
    disabled={disabled}
    hitSlop={{ top: 10, bottom: 10, left: 2, right: 2 }}
    style={styles.button}
    {...press}
  >
    <Feather name={icon} size={16} color={disabled ? Colors.disabled : Colors.textPrimary} />
  </Pressable>
)

/**
 * Both address and link may shrink, so a long address is cut instead of pushing the buttons out.
 * It is cut at its head, which keeps the username at its end in view.
 */
const styles = StyleSheet.create({
  about: {
    flexDirection: 'row',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  words: { flex: 1 },
  address: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  link: { flexShrink: 1 },
  button: { width: 36, height: 28, alignItems: 'center', justifyContent: 'center' },
})
