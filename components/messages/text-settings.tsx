/*
 * Lets her switch text notifications on or off as a whole and choose the kinds that are sent. The
 * stored settings go into `useSettings`, which hands back the `values` to draw and a `change`
 * function that the switches call, and `changeTextSettings` does the saving. The balance is read
 * alongside, because it decides whether a warning appears and whether the main switch may be
 * turned on. The page waits for the settings and for a first result of the balance, be it data or
 * an error.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { changeTextSettings, textBalanceQuery, textSettingsQuery, withLaterKinds } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { cents } from '@/utils/money'
import { textsLeft } from '@/utils/texts'
import { SettingsSection } from '../rules/settings-section'
import { Pressable } from '../ui/buttons/pressable'
import { SettingCard } from '../ui/forms/setting-card'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'
import { ThemedText } from '../ui/text/themed-text'

/**
 * The order here is the order on the page. `as const` keeps each `column` a literal, so that it
 * can index `values` and name the field that `change` gets. The page takes away the bottom line of
 * 'fee_charged' by name, so a kind added after it has to take over that style.
 */
const kinds = [
  {
    column: 'appointment_reminders',
    title: 'Reminders',
    description: 'Notify clients when upcoming appointments are approaching',
  },
  {
    column: 'appointment_confirmations',
    title: 'Confirmations',
    description: 'Notify clients when appointments are booked',
  },
  {
    column: 'appointment_cancellations',
    title: 'Cancellations',
    description: 'Notify clients when appointments are cancelled',
  },
  {
    column: 'appointment_reschedules',
    title: 'Reschedules',
    description: 'Notify clients when appointments are rescheduled',
  },
  {
    column: 'deposit_charged',
    title: 'Deposit Charged',
    description: 'Notify clients when a deposit is charged or a deposit payment link is sent',
  },
  {
    column: 'rebooking_text',
    title: 'Rebooking Prompt',
    description: 'Notify clients when their appointment ends with a prompt to rebook',
  },
  {
    column: 'fee_charged',
    title: 'Fee Charged',
    description: 'Notify clients when a fee is charged or a fee payment link is sent',
  },
] as const

const addBalance = () => router.push('/main/dashboard/customize-profile/text-balance')

/** Whether her clients get texts at all, and which kinds. */
export function TextSettingsScreen() {
  const userId = useUserId()
  // `select` runs on the settings before they reach the page, so the cache keeps them as they were
  // read.
  const stored = useRecent({ ...textSettingsQuery(userId), select: withLaterKinds })
  const balance = useRecent(textBalanceQuery(userId))
  // She may come back from the balance page having just paid. Reading the balance again is what
  // lets the warning go and the switch turn on.
  useRefreshOnReturn(textBalanceQuery(userId).queryKey)
  // Gets undefined until the settings have loaded, which is why `values` is tested below before
  // use.
  const settings = useSettings(stored.data, {
    save: changes => changeTextSettings(userId, changes),
    failure: 'Failed to save SMS settings. Please try again.',
    success: 'SMS settings saved successfully',
  })
  const { values, change } = settings

  // Once open, the page stays open: when a failed balance is read again on her return, her changes must stay in sight.
  const [isOpen, setOpen] = useState(false)
  // Setting state while rendering makes React render again at once, before anything is shown. The
  // `!isOpen` test stops this from looping. An answer of null also opens the page, since only
  // undefined means that nothing has come yet.
  if (!isOpen && (balance.data !== undefined || balance.error)) setOpen(true)

  if (!values || !isOpen) {
    // Names only the settings read, because a balance that fails opens the page and needs no error
    // here.
    return <SettingsWait reads={[stored]} failure="Failed to load SMS settings" />
  }

  // A balance that can't be read doesn't count as empty: the server sends no unpaid texts anyway.
  const isEmpty = balance.data !== undefined && textsLeft(cents(balance.data?.balance ?? 0)) === 0
  // A balance of null, unlike undefined, is counted as 0 cents above. Here both come out as false,
  // so auto-reload counts as on only when the server has said so.
  const isReloaded = balance.data?.auto_reload_enabled === true
  const warning = `Your text balance is 0. ${isReloaded ? onlyReload : noTexts}`

  // Turning texts off goes straight through. Turning them on is held back only when the balance is
  // known to be empty and auto-reload is off. With 0 texts and auto-reload on, the change is made
  // and the warning stays.
  const switchAll = (enabled: boolean) => {
    if (!enabled || !isEmpty || isReloaded) return change({ enabled })
    // Nothing has changed at this point, and the switch follows `values`, so it remains off. "Add
    // Balance" doesn't turn texts on later either: after paying she has to use the switch again.
    showAlert('No Balance', 'You need to add text credits before enabling text notifications.', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Add Balance', onPress: addBalance },
    ])
  }

  // Switching everything off changes `enabled` alone. The kinds keep their own values and are
  // merely marked as disabled by the master, so her choices are still there when she turns texts
  // on again. `Boolean` makes a kind with no stored value show as off.
  return (
    <SettingsPage title="Text Settings" settings={settings}>
      <View style={styles.master}>
        <SettingCard
          icon="phone"
          title="Text Notifications"
          description={values.enabled ? 'Enabled' : 'Disabled'}
          isEnabled={values.enabled}
          onToggle={switchAll}
          style={styles.withoutLine}
        />
        {isEmpty && (
          <Pressable label={warning} haptic onPress={addBalance} style={styles.warning}>
            <Feather name="alert-triangle" size={16} color={Colors.warningDark} />
            <ThemedText type="small" color="warningDark" style={styles.warningText}>
              {warning}
            </ThemedText>
            <Feather name="chevron-right" size={18} color={Colors.warningDark} />
          </Pressable>
        )}
      </View>
      <SettingsSection
        title="Notification Types"
        tooltip="Choose which types of text notifications you want to send to clients"
      >
        {kinds.map(({ column, title, description }) => (
          <SettingCard
            key={column}
            title={title}
            description={description}
            showCheckbox
            isEnabled={Boolean(values[column])}
            isMasterDisabled={!values.enabled}
            onToggle={isOn => change({ [column]: isOn })}
            style={column === 'fee_charged' && styles.last}
          />
        ))}
      </SettingsSection>
      <View style={styles.note}>
        <Feather name="info" size={16} color={Colors.textSecondary} />
        <ThemedText type="small" style={styles.noteText}>
          SMS notifications require credits. Check your balance in Text Balance.
        </ThemedText>
      </View>
    </SettingsPage>
  )
}

/**
 * These two sentences stand below the component that uses them. That works because they are read
 * when it renders, after the whole module has run.
 */
const noTexts = 'No texts will be sent until you add credits.'
// The server buys texts before it sends the next one. So a balance of 0 often means that her card was declined.
const onlyReload = "If auto-reload can't charge your card, no texts will be sent."

/**
 * `withoutLine` and `last` remove the bottom line where no further card follows. `last` also pulls
 * up what comes below it by `spacing.m`.
 */
const styles = StyleSheet.create({
  master: { paddingHorizontal: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  withoutLine: { borderBottomWidth: 0 },
  last: { marginBottom: -spacing.m, borderBottomWidth: 0 },
  warning: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    marginBottom: spacing.l,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.warningLight,
  },
  warningText: { flex: 1 },
  note: {
    flexDirection: 'row',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  noteText: { flex: 1 },
})
