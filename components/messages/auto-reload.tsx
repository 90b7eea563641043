/*
 * Lets her switch automatic top-ups on or off and set their amount in dollars. The stored balance
 * is reduced to a small form value, her edits are laid over it, and the combination is checked and
 * sent when she saves. A successful save shows an alert and closes the sheet, while a failed one
 * leaves it open with her edits kept. Until the stored setting is there, the sheet shows the
 * waiting state and Save is disabled.
 */
import Feather from '@expo/vector-icons/Feather'
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { changeAutoReload, filledTextBalanceQuery } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { useRecent } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import type { TextBalance } from '@/services/messages/texts'
import { hasFailed } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'
import { FormScreen } from '../ui/forms/form-screen'
import { SettingCard } from '../ui/forms/setting-card'
import { ReadsWait } from '../ui/forms/settings-page'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { DollarField } from './dollar-field'

/**
 * Both limits are inclusive, and they also feed the alerts and the hint below the field: 10 and
 * 1000 are accepted, 9 and 1001 are not.
 */
const leastDollars = 10
const mostDollars = 1000

/**
 * The amount becomes text because the field edits text. Only a missing amount falls back to '50';
 * a stored 0 stays '0'.
 */
const toChoice = ({ auto_reload_enabled, auto_reload_amount }: TextBalance) => ({
  isOn: Boolean(auto_reload_enabled),
  dollars: String(auto_reload_amount ?? 50),
})

type Choice = ReturnType<typeof toChoice>

/** Whether her text balance is topped up automatically, and by how much. */
export function AutoReloadScreen() {
  const userId = useUserId()
  const leave = useLeave()
  // With toChoice as select, the stored data arrives in the same shape as the edits, so the two
  // can be merged directly.
  const stored = useRecent({ ...filledTextBalanceQuery(userId), select: toChoice })
  // Holds just the fields she has touched. A fresh read can therefore still update the others
  // without overwriting what she typed.
  const [edited, setEdited] = useState<Partial<Choice>>({})
  // Stays undefined until the stored setting has loaded, and the form and the Save button both
  // depend on that. If 50 is stored and she types 80, the dollars here are '80' while isOn still
  // comes from the store.
  const values = stored.data && { ...stored.data, ...edited }
  const change = (part: Partial<Choice>) => setEdited({ ...edited, ...part })

  const { mutate, isPending: isSaving } = useMutation({
    // If she reopens the sheet during a save, the two saves must run in order so that her last choice wins.
    scope: { id: 'autoReload' },
    // Switching off sends null in place of an amount, so the number in the hidden field is not
    // sent.
    mutationFn: ({ isOn, dollars }: Choice) => changeAutoReload(userId, isOn ? Number(dollars) : null),
    // Reads the choice that was submitted, not the current state, so the alert matches what was
    // saved.
    onSuccess(_, { isOn }) {
      showAlert('Success', isOn ? 'Auto-reload enabled!' : 'Auto-reload disabled!')
      leave()
    },
    // A missing card gets its own title and the error's own message. Other errors go through
    // whyNot with a general text to fall back on.
    onError(error) {
      if (hasFailed(error, 'noCardYet')) showAlert('No Card Yet', error.message)
      else showAlert('Error', whyNot(error, 'Failed to update auto-reload settings. Please try again.'))
    },
  })

  // Validates before anything is sent. The limits apply only while auto-reload is on, so an amount
  // out of range can't keep her from switching it off.
  const save = () => {
    if (!values) return
    // An empty field becomes 0 here and is caught by the minimum check.
    const dollars = Number(values.dollars)
    if (values.isOn && dollars < leastDollars) {
      showAlert('Invalid Amount', `Please enter a minimum amount of $${leastDollars}`)
    } else if (values.isOn && dollars > mostDollars) {
      showAlert('Amount Too Large', `Maximum amount is $${mostDollars}`)
    } else mutate(values)
  }

  // During a save, Cancel is disabled, Save shows as busy and the form rests. The amount section
  // exists only while the switch is on, but the typed amount lives in the state above, so it
  // survives switching off and on again.
  return (
    <SheetScreen
      title="Auto-Reload"
      leave={{ label: 'Cancel', disabled: isSaving, onPress: leave }}
      action={{
        label: isSaving ? 'Saving...' : 'Save',
        busy: isSaving,
        disabled: !values,
        onPress: save,
      }}
    >
      <FormScreen isLow isResting={isSaving}>
        {values ? (
          <>
            <View style={styles.card}>
              <SettingCard
                title="Enable Auto-Reload"
                description="Automatically add texts when your balance gets low"
                isEnabled={values.isOn}
                onToggle={isOn => change({ isOn })}
                style={styles.withoutLine}
              />
            </View>
            {values.isOn && (
              <View style={styles.amount}>
                <ThemedText role="heading" type="body" weight="600">
                  Reload Amount
                </ThemedText>
                <ThemedText type="small" style={styles.centred}>
                  Choose how much to add when auto-reload triggers
                </ThemedText>
                <DollarField
                  label="Reload Amount"
                  value={values.dollars}
                  most={mostDollars}
                  onChange={dollars => change({ dollars })}
                />
                <ThemedText type="small">{`Minimum: $${leastDollars}, Maximum: $${mostDollars}`}</ThemedText>
              </View>
            )}
            <View style={styles.info}>
              <Feather name="info" size={16} color={Colors.textSecondary} />
              <View style={styles.words}>
                <ThemedText type="body" weight="600">
                  How it works
                </ThemedText>
                <ThemedText type="small">
                  Auto-reload will automatically add texts to your balance when it drops below 10 texts.
                  You'll be charged using your default payment method.
                </ThemedText>
              </View>
            </View>
          </>
        ) : (
          <ReadsWait reads={[stored]} failure="Failed to load balance information" />
        )}
      </FormScreen>
    </SheetScreen>
  )
}

/**
 * The single setting in the card drops its bottom line, as no other row follows it. In the info
 * box, flex: 1 gives the words the width left beside the icon, so long text wraps there.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  withoutLine: { borderBottomWidth: 0 },
  amount: { alignItems: 'center', gap: spacing.xs },
  centred: { textAlign: 'center' },
  info: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  words: { flex: 1, gap: 2 },
})
