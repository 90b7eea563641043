/*
 * Lets her choose who pays the card processing fee and shows the rates for either choice. The
 * stored preference goes through useSettings, which supplies the value on screen and takes the
 * edits, and SettingsPage gets the same settings object. The Stripe account decides whether the
 * choice is open: until it is ready, the setup widget appears and the rows are disabled, though
 * they still get the stored choice.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { changeFeePreference, feePreferenceQuery } from '@/hooks/data/booking-rules'
import { stripeAccountQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { isAccountReady } from '@/services/money/stripe-account'
import { formatFeeText, getProcessingFee, type Payer, type ServiceType } from '@/utils/money'
import { PaymentSetupWidget } from '../payments/payment-setup-widget'
import { ChoiceRows } from '../ui/fields/choice-rows'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'
import { ThemedText } from '../ui/text/themed-text'
import { HeroCard } from './hero-card'

/**
 * The hero card and the options both get their rates here, so they can't show different figures
 * for the same case.
 */
const rate = (serviceType: ServiceType, payer: Payer) => formatFeeText(getProcessingFee(serviceType, payer))

/**
 * The values 1 and 2 are what is stored as fee_type, so renumbering them would change the meaning
 * of preferences already saved. The descriptions are built once, when the module loads, and not
 * again on each render.
 */
const options = [
  {
    value: 1,
    label: 'On you',
    description: `Online processing fees (${rate('online', 'on_you')}) apply to you. In-person (tap to pay) is ${rate('tapToPay', 'on_you')}.`,
  },
  {
    value: 2,
    label: 'On your clients',
    description: `Online processing fees (${rate('online', 'on_client')}) are added to the client's total. In-person (tap to pay) is ${rate('tapToPay', 'on_client')}.`,
  },
]

/** Who pays the card fee: she does, or her client does on top of the price. */
export function TransactionFeeScreen() {
  const userId = useUserId()
  const preference = useRecent(feePreferenceQuery(userId))
  const account = useRecent(stripeAccountQuery(userId))
  const settings = useSettings(preference.data, {
    save: changes => changeFeePreference(userId, changes),
    failure: 'Failed to save preferences',
  })
  // An account of null passes, since it is an answer and not a read still under way;
  // isAccountReady then judges it. Without values there is no fee_type to show, so the page waits
  // for those too.
  if (!settings.values || account.data === undefined) {
    return <SettingsWait reads={[preference, account]} failure="Failed to load payment settings" />
  }

  // This is the choice now on screen. The handler of the rows below has a fee_type of its own,
  // which is the one just picked.
  const { fee_type } = settings.values
  const isReady = isAccountReady(account.data)
  return (
    <SettingsPage title="Payment Fees" settings={settings}>
      {!isReady && <PaymentSetupWidget />}
      <HeroCard
        icon="shield"
        eyebrow="Protected payouts"
        hasPill
        title="Keep fees predictable"
        text="Choose whether you absorb fees or pass them on."
      >
        <View style={styles.rates}>
          <ThemedText type="small" color="text" style={styles.rate}>
            {`Online: ${rate('online', 'on_you')} (on you) · ${rate('online', 'on_client')} (on client)`}
          </ThemedText>
          <ThemedText
            type="small"
            color="text"
            style={styles.rate}
          >{`Tap to pay: ${rate('tapToPay', 'on_you')}`}</ThemedText>
        </View>
        <View style={styles.point}>
          <Feather name="check-circle" size={16} color={Colors.success} />
          <ThemedText type="small" color="text" style={styles.rate}>
            Transparent client totals
          </ThemedText>
        </View>
      </HeroCard>
      <ChoiceRows
        label="Who pays the processing fee"
        options={options}
        value={fee_type}
        disabled={!isReady}
        onChange={fee_type => settings.change({ fee_type })}
      />
      <View style={styles.note}>
        <Feather name="info" size={16} color={Colors.textSecondary} />
        <ThemedText type="small" style={styles.noteText}>
          Processing fees cover secure payment handling and fraud prevention services.
        </ThemedText>
      </View>
    </SettingsPage>
  )
}

const styles = StyleSheet.create({
  rates: { gap: spacing.xs },
  rate: { flexShrink: 1 },
  point: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingTop: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.border,
  },
  note: {
    flexDirection: 'row',
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  noteText: { flex: 1 },
})
