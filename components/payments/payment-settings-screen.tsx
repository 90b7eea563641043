/*
 * Draws the payment settings from two reads, her fee preference and her Stripe account. The
 * preference runs through useSettings, whose values feed both the fee choice and the Tap to Pay
 * section, while the account decides what can be used. Until both reads have delivered,
 * SettingsWait stands in for the page. If the account isn't ready, the setup widget takes the
 * place of the dashboard link, and saving and the fee choice are disabled.
 */
import { openBrowserAsync } from 'expo-web-browser'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { changeFeePreference, feePreferenceQuery } from '@/hooks/data/booking-rules'
import { stripeAccountQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { createLoginLink } from '@/services/money/payouts'
import { isAccountReady } from '@/services/money/stripe-account'
import { formatFeeText, getProcessingFee, type Payer } from '@/utils/money'
import { LinkCard } from '../ui/buttons/link-card'
import { ChoiceRows } from '../ui/fields/choice-rows'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'
import { ThemedText } from '../ui/text/themed-text'
import { PaymentSetupWidget } from './payment-setup-widget'
import { TapToPaySettings } from './tap-to-pay-settings'

/**
 * Takes the fee from getProcessingFee, so the texts below quote the rate in use rather than a
 * typed copy. It runs while the module loads, as feeOptions is a constant.
 */
const rate = (payer: Payer) => formatFeeText(getProcessingFee('online', payer))

/**
 * The values are what gets saved as fee_type: 1 quotes the on_you rate, 2 the on_client rate.
 * Swapping the numbers would turn round the meaning of preferences already saved.
 */
const feeOptions = [
  {
    value: 1,
    label: 'On you',
    description: `Processing fees (${rate('on_you')}) will be passed to you. Clients pay only the service amount.`,
  },
  {
    value: 2,
    label: 'On your clients',
    description: `Processing fee (${rate('on_client')}) are added to the client's total payment. You receive the full service amount.`,
  },
]

/** Who pays the card fee, Tap to Pay, and the way to her Stripe account. */
export function PaymentSettingsScreen() {
  const userId = useUserId()
  const preference = useRecent(feePreferenceQuery(userId))
  const account = useRecent(stripeAccountQuery(userId))
  const settings = useSettings(preference.data, {
    save: changes => changeFeePreference(userId, changes),
    failure: 'Failed to save payment settings',
    onSaved: () => showAlert('Success', 'Payment settings saved successfully'),
  })
  // Only undefined counts as not loaded. An account of null passes this check and is judged by
  // isAccountReady, which is why the id is later read with an optional chain.
  if (!settings.values || account.data === undefined) {
    return <SettingsWait reads={[preference, account]} failure="Failed to load payment settings" />
  }

  const { fee_type } = settings.values
  const isReady = isAccountReady(account.data)
  return (
    <SettingsPage
      title="Payment Settings"
      settings={settings}
      saveDisabled={!isReady}
      backFallbackPath="/main/(tabs)/payments"
    >
      {!isReady && <PaymentSetupWidget />}
      {isReady && (
        <Section
          title="Stripe Dashboard"
          explanation="Manage your Stripe account, view detailed analytics, and configure payment settings."
        >
          <LinkCard
            icon="credit-card"
            end="external-link"
            title="Open Stripe Dashboard"
            description="View transactions, payouts, and account details"
            ground="white"
            onPress={() => openDashboard(account.data?.account_id)}
          />
        </Section>
      )}
      <Section
        title="Tap to Pay on iPhone"
        explanation="Accept in-person payments directly on your iPhone without additional hardware."
      >
        <TapToPaySettings isReady={isReady} preference={settings.values} />
      </Section>
      <Section
        title="Payment Fees"
        explanation="Choose who covers the payment processing fees for your services."
      >
        <ChoiceRows
          label="Payment Fees"
          options={feeOptions}
          value={fee_type}
          disabled={!isReady}
          onChange={fee_type => settings.change({ fee_type })}
        />
      </Section>
    </SettingsPage>
  )
}

/**
 * The press handler doesn't wait for this, so each failure has to end here in an alert: no account
 * id, no link, or an error thrown on the way.
 */
async function openDashboard(accountId: string | null | undefined): Promise<void> {
  if (!accountId) return showAlert('Error', 'Stripe account ID not found')
  try {
    // The link is asked for anew on each press and isn't kept.
    const link = await createLoginLink(accountId)
    if (!link) return showAlert('Error', 'Failed to create login link')
    // Without await, a browser that fails to open would reject after the try block was left, and
    // the alert below would not appear.
    await openBrowserAsync(link)
  } catch {
    showAlert('Error', 'Failed to open Stripe dashboard')
  }
}

type SectionProps = PropsWithChildren<{ title: string; explanation: string }>

const Section = ({ title, explanation, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <ThemedText role="heading" type="defaultSemiBold">
        {title}
      </ThemedText>
      <InfoTooltip text={explanation} iconSize={12} maxWidth={220} />
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: spacing.m },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
})
