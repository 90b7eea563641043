import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { TippingSettings } from '@/services/rules/tips'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { Button } from '../ui/button'
import { CustomModal } from '../ui/custom-modal'
import { playLightImpact, playMediumImpact } from '../ui/haptics'
import { Pressable } from '../ui/pressable'
import { TextField } from '../ui/text-field'
import { ThemedText } from '../ui/themed-text'
import { AmountRow } from './amount-row'
import { partOf, presetName, presets, previewTip, selectTip, type TipChoice, type TipSelection } from './tips'

type Props = {
  visible: boolean
  onClose(): void
  /** The owner hides the sheet and goes on to the charge. */
  onConfirm(selection: TipSelection): void
  settings: TippingSettings
  /** What is due without the tip. */
  chargeAmount: Cents
}

/** The client adds a tip before paying. Each opening starts afresh. */
export const TipSelectionModal = ({ visible, onClose, ...tip }: Props) => (
  <CustomModal visible={visible} onClose={onClose} title="Add a Tip" showSaveButton={false} height="90%">
    {visible && <Tip {...tip} />}
  </CustomModal>
)

function Tip({ onConfirm, settings, chargeAmount }: Omit<Props, 'visible' | 'onClose'>) {
  const [choice, setChoice] = useState<TipChoice>({ typed: '' })
  const tip = previewTip(choice, chargeAmount)
  const confirm = () => {
    const selection = selectTip(choice, chargeAmount, settings)
    if ('message' in selection) return showAlert(selection.title, selection.message)
    playMediumImpact()
    onConfirm(selection)
  }
  const refuse = () => {
    playLightImpact()
    onConfirm({ tipAmount: cents(0), chargeAmount, meta: { type: 'none' } })
  }
  return (
    <View style={styles.content}>
      <ThemedText style={[styles.card, styles.message]}>
        {settings.custom_message || 'Thanks for your business! Tips are greatly appreciated :)'}
      </ThemedText>
      <View role="radiogroup" aria-label="Tip" style={styles.presets}>
        {presets.map(part => (
          <Preset
            key={part}
            name={presetName(part)}
            amount={formatMoney(partOf(chargeAmount, part))}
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
        <ThemedText role="heading" style={styles.heading}>
          Charge Summary
        </ThemedText>
        <AmountRow label="Base Amount" amount={formatMoney(chargeAmount)} />
        <AmountRow label="Tip" amount={formatMoney(tip)} />
        <AmountRow label="Current Total" amount={formatMoney(cents(chargeAmount + tip))} isTotal />
      </View>
      <View style={styles.buttons}>
        {settings.show_no_tip_option !== false && (
          <Button kind="secondary" label="No Tip" onPress={refuse} style={styles.button} />
        )}
        <Button label="Confirm" onPress={confirm} style={styles.button} />
      </View>
    </View>
  )
}

type PresetProps = { name: string; amount: string; checked: boolean; onPress(): void }

const Preset = ({ name, amount, checked, onPress }: PresetProps) => (
  <Pressable
    role="radio"
    label={`${name}, ${amount}`}
    checked={checked}
    haptic
    onPress={onPress}
    style={[styles.preset, checked && styles.checked]}
  >
    <ThemedText style={[styles.part, checked && styles.checkedText]}>{name}</ThemedText>
    <ThemedText style={checked ? styles.checkedText : styles.amount}>{amount}</ThemedText>
  </Pressable>
)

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
  part: { fontSize: 18, lineHeight: 24, fontWeight: '600' },
  amount: { color: Colors.textSecondary },
  checkedText: { color: Colors.primaryDark },
  heading: { fontSize: fontSize.body, fontWeight: '600' },
  buttons: { flexDirection: 'row', gap: spacing.m },
  button: { flex: 1 },
})
