/*
 * Lets her switch tipping on, choose one way of asking for it, set when the link goes out and
 * write a message. Three reads feed the screen: the tipping settings, which useSettings turns into
 * editable values; the Stripe account, which decides whether tipping can be used; and the booking
 * preferences, which decide whether the checkout method can be chosen. Edits go through change and
 * are stored by save, which is blocked until the account is ready. Requiring payment info is the
 * exception: it is stored as soon as she confirms it, apart from the page's own save.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import {
  bookingPreferencesQuery,
  changeTippingSettings,
  tippingSettingsQuery,
} from '@/hooks/data/booking-rules'
import { stripeAccountQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { isAccountReady } from '@/services/money/stripe-account'
import { Dropdown } from '../ui/fields/dropdown'
import { Input } from '../ui/fields/input'
import { SettingCard } from '../ui/forms/setting-card'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'
import { ThemedText } from '../ui/text/themed-text'
import { SettingsSection } from './settings-section'
import { useRequirePaymentInfo } from './use-require-payment-info'

/**
 * The method is the value stored in tipping_method, while title and description are spread into
 * the card. needsPaymentInfo marks a method that stays disabled until clients must give payment
 * info when booking. The style without a bottom line is tied to "in_app", so that entry has to
 * stay last, or the check in the list below has to change with it.
 */
const methods = [
  {
    method: 'sms_link',
    title: 'SMS Link After Payment',
    description: 'Send a text with tipping link after appointment payment',
  },
  {
    method: 'booking_checkout',
    title: 'During Booking Checkout',
    description: 'Add tip option to online booking payment flow',
    needsPaymentInfo: true,
  },
  {
    method: 'in_app',
    title: 'In-App Tipping Screen',
    description: 'Show tipping prompt when checking out in your app',
  },
]

/**
 * 60 gives "1 hour after payment" and 15 gives "15 minutes after payment". The screen also labels
 * the stored time with it, which needn't be one of the choices.
 */
const formatTimingLabel = (minutes: number) =>
  minutes === 60 ? '1 hour after payment' : `${minutes} minutes after payment`

const timings = [5, 15, 30, 60].map(value => ({ value, label: formatTimingLabel(value) }))

/**
 * Shared by the field's limit and the counter, so that the two agree. The counter uses length,
 * which counts UTF-16 units, so an emoji usually takes two or more.
 */
const longestMessage = 200

/** Whether clients are asked for a tip, and where. */
export function TippingSettingsScreen() {
  const userId = useUserId()
  const stored = useRecent(tippingSettingsQuery(userId))
  const account = useRecent(stripeAccountQuery(userId))
  const preferences = useRecent(bookingPreferencesQuery(userId))
  const settings = useSettings(stored.data, {
    save: changes => changeTippingSettings(userId, changes),
    failure: 'Failed to save tipping settings',
    success: 'Tipping settings saved successfully',
  })
  const { values, change } = settings
  const requirePaymentInfo = useRequirePaymentInfo('Failed to update payment settings. Please try again.')

  // The account is compared with undefined because null counts as an answer here and goes on to
  // isAccountReady. The preferences must be there in full, as require_payment_info is read from
  // them below. The hooks stand above this return, since React needs them to run in the same order
  // on each render.
  if (!values || account.data === undefined || !preferences.data) {
    return <SettingsWait reads={[stored, account, preferences]} failure="Failed to load tipping settings" />
  }

  const isReady = isAccountReady(account.data)
  const hasPaymentInfo = preferences.data.require_payment_info
  // Without a ready account no method shows as chosen, even if one is stored. The values
  // themselves aren't changed, so the choice shows again once the account is ready.
  const isOn = isReady && values.enabled

  const askForPaymentInfo = () =>
    showAlert(
      'Require Payment Info',
      'This will require clients to provide payment information when booking. Are you sure you want to enable this?',
      [
        { text: 'Cancel', style: 'cancel' },
        {
          text: 'Enable',
          // The success message is passed as a callback, so it appears after the preference is
          // saved and not when she presses the button. If saving fails, useRequirePaymentInfo
          // shows the error instead.
          onPress: () =>
            requirePaymentInfo(() => showAlert('Success', 'Payment info is now required for bookings')),
        },
      ],
    )

  // Replaces settings.save on the page, as it comes after the spread there. Without a ready
  // account nothing is sent and her edits aren't touched.
  const save = async () => {
    if (isReady) await settings.save()
    else showAlert('Stripe Required', 'Connect your Stripe account to save tipping preferences.')
  }

  return (
    <SettingsPage title="Tipping Settings" settings={{ ...settings, save }}>
      {!isReady && (
        <View style={styles.banner}>
          <Feather name="info" size={18} color={Colors.primary} style={styles.icon} />
          <View style={styles.texts}>
            <ThemedText type="body" weight="600">
              Connect Stripe to enable tipping
            </ThemedText>
            <ThemedText type="small">
              Finish setting up payments in the Payments tab to activate tipping preferences.
            </ThemedText>
          </View>
        </View>
      )}
      <View style={styles.master}>
        <SettingCard
          icon="dollar-sign"
          title="Tipping"
          description={values.enabled ? 'Enabled' : 'Disabled'}
          isEnabled={values.enabled}
          isDisabled={!isReady}
          onToggle={enabled => change({ enabled })}
          style={styles.withoutLine}
        />
      </View>
      <SettingsSection
        title="Tipping Method"
        tooltip="Select where you'd like clients to leave tips. Choose one method for collecting tips from clients."
      >
        {methods.map(({ method, needsPaymentInfo, ...card }) => {
          // True for "booking_checkout" while payment info is optional, and falsy for methods
          // without needsPaymentInfo. It disables the card and adds the warning that leads to
          // askForPaymentInfo. All cards write to the same field, and unticking writes null, so at
          // most one method is chosen.
          const lacksPaymentInfo = needsPaymentInfo && !hasPaymentInfo
          return (
            <SettingCard
              key={method}
              {...card}
              showCheckbox
              isEnabled={isOn && values.tipping_method === method}
              isDisabled={!isOn || lacksPaymentInfo}
              onToggle={isChosen => change({ tipping_method: isChosen ? method : null })}
              warningText={lacksPaymentInfo ? 'Require Payment Info' : undefined}
              onWarningPress={askForPaymentInfo}
              style={method === 'in_app' && styles.last}
            />
          )
        })}
      </SettingsSection>
      {values.enabled && values.tipping_method === 'sms_link' && (
        <SettingsSection
          title="Tip Link Timing"
          tooltip="Choose how long after payment the tip link is sent to your client."
        >
          <View style={styles.field}>
            <Dropdown
              label="Tip Link Timing"
              options={timings}
              value={values.link_sent_time}
              otherLabel={formatTimingLabel(values.link_sent_time)}
              onChange={minutes => change({ link_sent_time: minutes })}
            />
          </View>
        </SettingsSection>
      )}
      <SettingsSection title="Custom Message" tooltip="Personalize the message clients see when tipping.">
        <View style={styles.field}>
          <Input
            label="Custom Message"
            placeholder="Thank you for your business!"
            multiline
            maxLength={longestMessage}
            value={values.custom_message}
            onChangeText={text => change({ custom_message: text })}
          />
          <ThemedText
            type="small"
            style={styles.count}
          >{`${values.custom_message.length}/${longestMessage}`}</ThemedText>
        </View>
      </SettingsSection>
    </SettingsPage>
  )
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.highlight,
  },
  icon: { marginTop: 2 },
  texts: { flex: 1, gap: 2 },
  master: { paddingHorizontal: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  withoutLine: { borderBottomWidth: 0 },
  last: { marginBottom: -spacing.m, borderBottomWidth: 0 },
  field: { gap: spacing.xs, marginTop: spacing.m },
  count: { textAlign: 'right' },
})
