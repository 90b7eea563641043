/*
 * Shows the tip sheet: preset percentages, a custom amount and a running total. Both ways of
 * choosing write to one `choice`, from which `previewTip` derives the sums on each render. Confirm
 * puts the same choice through `selectTip`, which checks it against the settings, and "No Tip"
 * makes a selection of zero directly. Each way out resets the choice before it calls the parent,
 * which controls `visible` and does the charging.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { TippingSettings } from '@/services/rules/tips'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { CustomModal } from '../ui/layers/custom-modal'
import { playLightImpact, playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { AmountRow } from './amount-row'
import { partOf, presetName, presets, previewTip, selectTip, type TipChoice, type TipSelection } from './tips'

type Props = {
  visible: boolean
  /**
   * Called when the sheet is dismissed without a choice. Nothing is charged then, and what was
   * chosen is forgotten.
   */
  onClose(): void
  /** Called with the client's choice. The screen then has to close the sheet and charge the client. */
  onConfirm(selection: TipSelection): void
  /**
   * The minimum and maximum tip are applied only on Confirm, not while the client is still
   * choosing.
   */
  settings: TippingSettings
  /** What is due without the tip. */
  chargeAmount: Cents
}

/**
 * The annotation matters: `useState` infers its type from this value, and without `TipChoice` a
 * preset's `part` couldn't be stored.
 */
const nothing: TipChoice = { typed: '' }

/** Lets the client add a tip before paying. Starts afresh each time it opens. */
export function TipSelectionModal({ visible, onClose, onConfirm, settings, chargeAmount }: Props) {
  // Preset and typed amount share one object so that they exclude each other: a preset clears the
  // text, and typing drops `part`, which unchecks the preset.
  const [choice, setChoice] = useState(nothing)
  // Text that can't be read counts as 0 here and is refused only on Confirm. With 2623 cents due
  // and the 20% preset, the tip is 525 and the total 3148, while typing "12,50" leaves the total
  // at 2623.
  const tip = previewTip(choice, chargeAmount)
  // Hiding the sheet needn't unmount it, so its state would survive. Without this reset the next
  // client could find the last one's tip already chosen.
  const close = () => {
    setChoice(nothing)
    onClose()
  }
  // The shared way out for Confirm and "No Tip". It doesn't call `onClose`, so the parent can tell
  // a choice from a dismissal.
  const finish = (selection: TipSelection) => {
    setChoice(nothing)
    onConfirm(selection)
  }
  const confirm = () => {
    // Returns either a selection or a refusal, and only a refusal has a `message`. After the alert
    // the sheet stays open with the choice intact, so that the client can correct it.
    const selection = selectTip(choice, chargeAmount, settings)
    if ('message' in selection) return showAlert(selection.title, selection.message)
    playMediumImpact()
    finish(selection)
  }
  // Doesn't go through `selectTip`, so a minimum tip can't block it: with a minimum of 500 cents
  // this still hands over a tip of 0.
  const refuse = () => {
    playLightImpact()
    finish({ tipAmount: cents(0), chargeAmount, meta: { type: 'none' } })
  }
  // The message uses `||`, so an empty one also gives way to the default. The custom field is
  // hidden only by an explicit false; a missing setting shows it.
  return (
    <CustomModal
      visible={visible}
      onClose={close}
      title="Add a Tip"
      showSaveButton={false}
      height="90%"
      dim={0.5}
      footer={
        <View style={styles.buttons}>
          {settings.show_no_tip_option !== false && (
            <Button kind="secondary" label="No Tip" onPress={refuse} style={styles.button} />
          )}
          <Button label="Confirm" onPress={confirm} style={styles.button} />
        </View>
      }
    >
      <View style={styles.content}>
        <ThemedText style={[styles.card, styles.message]}>
          {settings.custom_message || 'Thanks for your business! Tips are greatly appreciated :)'}
        </ThemedText>
        <View role="radiogroup" aria-label="Tip" style={styles.presets}>
          {presets.map(part => (
            <Preset
              key={part}
              name={presetName(part)}
              amount={formatMoney(partOf(chargeAmount, part), { grouped: true })}
              checked={choice.part === part}
              onPress={() => setChoice({ part, typed: '' })}
            />
          ))}
        </View>
        {settings.allow_custom_amount !== false && (
          <TextField
            label="Custom Amount"
            placeholder="0.00"
            inputMode="decimal"
            left={<ThemedText aria-hidden>$</ThemedText>}
            value={choice.typed}
            onChangeText={typed => setChoice({ typed })}
          />
        )}
        <View style={styles.card}>
          <ThemedText role="heading" type="body" weight="600">
            Charge Summary
          </ThemedText>
          <AmountRow label="Base Amount" amount={formatMoney(chargeAmount, { grouped: true })} />
          <AmountRow label="Tip" amount={formatMoney(tip, { grouped: true })} />
          <AmountRow
            label="Current Total"
            amount={formatMoney(cents(chargeAmount + tip), { grouped: true })}
            isTotal
          />
        </View>
      </View>
    </CustomModal>
  )
}

type PresetProps = { name: string; amount: string; checked: boolean; onPress(): void }

/**
 * The label joins percentage and amount, so a screen reader announces both as one radio option.
 * `amount` arrives already formatted.
 */
const Preset = ({ name, amount, checked, onPress }: PresetProps) => (
  <Pressable
    role="radio"
    label={`${name}, ${amount}`}
    checked={checked}
    haptic
    onPress={onPress}
    style={[styles.preset, checked && styles.checked]}
  >
    <ThemedText type="heading" color={checked ? 'primaryDark' : undefined}>
      {name}
    </ThemedText>
    <ThemedText color={checked ? 'primaryDark' : 'textSecondary'}>{amount}</ThemedText>
  </Pressable>
)

/**
 * A basis of 40% lets two presets share a row but not three, and growing fills the rest, so the
 * four form two rows. The transparent border takes up the same space as the coloured one, so
 * checking a preset moves nothing.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.l, padding: spacing.l },
  card: { gap: spacing.s, padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  message: { textAlign: 'center', lineHeight: 22 },
  presets: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.m },
  preset: {
    flexBasis: '40%',
    flexGrow: 1,
    alignItems: 'center',
    padding: spacing.m,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.l,
    backgroundColor: Colors.backgroundTertiary,
  },
  checked: { borderColor: Colors.primary, backgroundColor: Colors.highlight },
  buttons: { flexDirection: 'row', gap: spacing.m, padding: spacing.l },
  button: { flex: 1 },
})
