import { type PropsWithChildren, type ReactElement, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { PaymentSetupWidget } from '../../payments/payment-setup-widget'
import { Button } from '../../ui/buttons/button'
import { Switch } from '../../ui/fields/switch'
import { CustomModal } from '../../ui/layers/custom-modal'
import { ThemedText } from '../../ui/text/themed-text'
import { type Fee, useFeeAmount } from './use-fee-amount'

/** What the screen passes to every policy. */
export type PolicyTerms = {
  isStripeEnabled: boolean
  isStripeIdentityVerified: boolean
  enabled: boolean
  fee: Fee
  /** She wants to switch the policy on or off. The screen may refuse. */
  onToggle(enabled: boolean): void
  onFeeChange(fee: Fee): void
}

export type FeeAmount = ReturnType<typeof useFeeAmount>

type Props = PolicyTerms & {
  title: string
  hint: string
  /** Says in a sentence what it costs her clients. */
  summary: ReactElement
  sheetTitle: string
  /** Draws the body of the sheet where she sets the fee. */
  children(amount: FeeAmount): ReactElement
}

/** Switches a fee on or off. She sets the amount on a sheet. */
export function PolicySelector({ title, hint, summary, sheetTitle, children, ...terms }: Props) {
  const { isStripeEnabled, isStripeIdentityVerified, enabled, fee, onToggle, onFeeChange } = terms
  const [isOpen, setOpen] = useState(false)
  const amount = useFeeAmount(fee, onFeeChange)
  const close = () => {
    amount.reset()
    setOpen(false)
  }
  // What is on can be switched off, even if Stripe has stopped her card payments since.
  const isLocked = !enabled && !(isStripeEnabled && isStripeIdentityVerified)
  return (
    <>
      <View style={[styles.card, enabled && styles.enabled, isLocked && styles.locked]}>
        <View style={[styles.row, isLocked && styles.lockedRow]}>
          <View style={styles.texts}>
            <ThemedText type="body" weight="600">
              {title}
            </ThemedText>
            <ThemedText type="small">{hint}</ThemedText>
          </View>
          {/* Without a verified identity, pressing the switch only tells her what is missing. */}
          <Switch
            isSolid
            label={title}
            value={enabled}
            disabled={!isStripeEnabled && !enabled}
            onChange={onToggle}
          />
        </View>
        {isStripeEnabled && enabled && (
          <View style={styles.terms}>
            {summary}
            <Button
              label="Adjust settings"
              kind="secondary"
              icon="sliders"
              onPress={() => setOpen(true)}
              style={styles.button}
            />
          </View>
        )}
      </View>
      {!isStripeEnabled && <PaymentSetupWidget />}
      <CustomModal
        visible={isOpen}
        title={sheetTitle}
        height="92%"
        dim={0.3}
        onClose={close}
        onSave={close}
        disableSave={amount.problem !== undefined}
      >
        <View style={styles.sheet}>{children(amount)}</View>
      </CustomModal>
    </>
  )
}

export const Summary = ({ children }: PropsWithChildren) => <ThemedText type="hint">{children}</ThemedText>

export const Strong = ({ children }: PropsWithChildren) => (
  <ThemedText type="hint" color="textPrimary" weight="700">
    {children}
  </ThemedText>
)

const styles = StyleSheet.create({
  card: { padding: spacing.l, borderRadius: radius.m, backgroundColor: Colors.backgroundSecondary },
  enabled: { borderWidth: 1, borderColor: Colors.border, backgroundColor: Colors.backgroundTertiary },
  locked: { opacity: 0.7 },
  lockedRow: { opacity: 0.6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  texts: { flex: 1, gap: 2 },
  terms: {
    gap: spacing.m,
    marginTop: spacing.m,
    paddingTop: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.border,
  },
  button: { backgroundColor: Colors.background },
  sheet: { gap: spacing.l, padding: spacing.l },
})
