/*
 * Edits her policies on one page, joining the written text of a policy with the fee behind it.
 * Four reads have to arrive before the form appears: the policies, the booking preferences, the
 * payment account and the identity check. Edits gather in useSettings until they are saved.
 * Switching a charge on passes through `toggle`, which asks first for a verified identity and then
 * for required payment info, while text and fee edits go straight to `change`.
 */
import { openPath } from '@/actions/open-path'
import { bookingPreferencesQuery, businessPoliciesQuery, changePolicies } from '@/hooks/data/booking-rules'
import { identityQuery, stripeAccountQuery } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { isAccountReady } from '@/services/money/stripe-account'
import type { BusinessPolicies } from '@/services/rules/policies'
import { SettingsPage, SettingsWait } from '../../ui/forms/settings-page'
import { HeroCard } from '../hero-card'
import { useRequirePaymentInfo } from '../use-require-payment-info'
import { CancellationPolicySelector } from './cancellation-policy-selector'
import { DepositPolicySelector } from './deposit-policy-selector'
import { NoShowPolicySelector } from './no-show-policy-selector'
import { PolicyCard } from './policy-card'
import type { PolicyTerms } from './policy-selector'

/**
 * These names are also the prefixes of the setting keys, such as `noshow_enabled` and
 * `deposit_fee_type`, and `termsOf` builds its keys from them.
 */
type Charge = 'cancellation' | 'noshow' | 'deposit'

const needsPaymentInfo: Record<Charge, string> = {
  cancellation:
    'To charge cancellation fees, you must enable "Require Payment Info". Without payment info, clients cannot be charged for cancellations.',
  noshow:
    'To charge no-show fees, you must enable "Require Payment Info". Without payment info, clients cannot be charged for no-shows.',
  deposit:
    'To charge deposits, you must enable "Require Payment Info". This ensures clients provide payment details when booking.',
}

const identityCheck = '/main/dashboard/setup/setup-payments'

/**
 * Leaves the switch as it was. She has to come back and switch the policy on again after
 * verifying.
 */
const askForIdentity = () =>
  showAlert('Verify Identity', 'Complete Stripe identity verification to enable payment policies.', [
    { text: 'Not now', style: 'cancel' },
    { text: 'Verify', onPress: () => openPath(identityCheck, { params: { startAt: 'identity' } }) },
  ])

/** The values a policy starts with, and goes back to when it is switched off. */
function startOf(charge: Charge, enabled: boolean): Partial<BusinessPolicies> {
  // Every charge starts as a percentage, so the 50 below means half the price and not 50 dollars.
  const type = 'percentage'
  switch (charge) {
    case 'cancellation':
      // Switching off also drops the fee to 0 and puts the period back to 24 hours, so a custom 48
      // hours at 30 percent comes back as 24 hours at 50 percent.
      return {
        cancellation_enabled: enabled,
        cancellation_time_period: 24,
        cancellation_fee_type: type,
        cancellation_fee_amount: enabled ? 50 : 0,
      }
    case 'noshow':
      return { noshow_enabled: enabled, noshow_fee_type: type, noshow_fee_amount: enabled ? 50 : 0 }
    // Unlike the other two, the deposit keeps an amount of 50 even when it is switched off.
    case 'deposit':
      return { deposit_enabled: enabled, deposit_fee_type: type, deposit_fee_amount: 50 }
  }
}

/**
 * Pairs the type of a fee with its amount, because neither means much alone: 50 can be a
 * percentage or a sum of money. They go to useSettings as its `groups`.
 */
const fees = [
  ['cancellation_fee_type', 'cancellation_fee_amount'],
  ['noshow_fee_type', 'noshow_fee_amount'],
  ['deposit_fee_type', 'deposit_fee_amount'],
] as const

/**
 * Text made of nothing but spaces or line breaks counts as blank too.
 */
const isBlank = (text: string) => text.trim() === ''

/** Her policies on lateness, cancellations, no-shows and deposits: what clients read, and what they pay. */
export function BusinessPoliciesScreen() {
  const userId = useUserId()
  const stored = useRecent(businessPoliciesQuery(userId))
  const preferences = useRecent(bookingPreferencesQuery(userId))
  const account = useRecent(stripeAccountQuery(userId))
  const identity = useRecent(identityQuery(userId))
  const settings = useSettings(stored.data, {
    save: changes => changePolicies(userId, changes),
    failure: 'Failed to save business policies. Please try again.',
    success: 'Business policies saved successfully',
    groups: fees,
  })
  const { values, change } = settings
  const requirePaymentInfo = useRequirePaymentInfo('Failed to update payment info requirement')

  const reads = [stored, preferences, account, identity]
  // The account is compared with undefined because null is a valid answer here, which `termsOf`
  // passes on to isAccountReady. This early return has to stay below all the hooks, which must run
  // in the same order on every render.
  if (!values || !preferences.data || account.data === undefined || !identity.data) {
    return <SettingsWait reads={reads} failure="Failed to load business policies" />
  }

  const { require_payment_info, auto_approve } = preferences.data
  const isVerified = identity.data.verified

  // Switching off is accepted at once, whatever the identity or payment settings. Switching on
  // without a verified identity ends in the identity alert, and the payment question comes up only
  // for a verified user.
  const toggle = (charge: Charge, enabled: boolean) => {
    // Kept as a function so that the same change can run right away or be handed to
    // `requirePaymentInfo` from the alert.
    const accept = () => change(startOf(charge, enabled))
    if (enabled && !isVerified) askForIdentity()
    else if (!enabled || require_payment_info) accept()
    else {
      showAlert('Payment Info Required', needsPaymentInfo[charge], [
        { text: 'Cancel', style: 'cancel' },
        // Without a card nobody could charge the fee, so it is only switched on once clients have to give one.
        {
          text: 'Enable & Continue',
          onPress: () => requirePaymentInfo(accept),
        },
      ])
    }
  }

  // Gathers what the three selectors have in common, with the keys built from the charge: for
  // 'noshow' the fee comes from `noshow_fee_type` and `noshow_fee_amount`.
  const termsOf = (charge: Charge): PolicyTerms => ({
    isStripeEnabled: isAccountReady(account.data ?? null),
    isStripeIdentityVerified: isVerified,
    enabled: values[`${charge}_enabled`],
    fee: { type: values[`${charge}_fee_type`], amount: values[`${charge}_fee_amount`] },
    onToggle: enabled => toggle(charge, enabled),
    // Writes type and amount in one change, so a percentage never sits beside an amount meant for
    // a flat fee.
    onFeeChange: ({ type, amount }) =>
      change({ [`${charge}_fee_type`]: type, [`${charge}_fee_amount`]: amount }),
  })

  // True where a charge is switched on without words to explain it to clients. One such case
  // disables saving for the whole page. The late policy isn't listed, as it has no switch and
  // counts as enabled once it has text.
  const lacksText = {
    cancellation: values.cancellation_enabled && isBlank(values.cancellation_policy),
    noshow: values.noshow_enabled && isBlank(values.no_show_policy),
    deposit: values.deposit_enabled && isBlank(values.deposit_policy),
  }
  return (
    <SettingsPage
      title="Business Policies"
      settings={settings}
      saveDisabled={Object.values(lacksText).includes(true)}
    >
      <HeroCard
        icon="shield"
        eyebrow="Business policies"
        title="Set expectations upfront"
        text="Clear late, cancellation, and deposit rules show on your profile and during booking."
        tags={['Profile', 'Booking flow']}
      />
      <PolicyCard
        title="Late Policy"
        isEnabled={!isBlank(values.late_policy)}
        placeholder="Add your late arrival policy..."
        text={values.late_policy}
        onChangeText={text => change({ late_policy: text })}
      />
      <PolicyCard
        title="Cancellation Policy"
        tooltip="Clients cannot be charged cancellation fees without payment info enabled in Online Booking settings."
        isEnabled={values.cancellation_enabled}
        placeholder="Add your cancellation policy..."
        text={values.cancellation_policy}
        onChangeText={text => change({ cancellation_policy: text })}
        lacksText={lacksText.cancellation}
      >
        <CancellationPolicySelector
          {...termsOf('cancellation')}
          timePeriod={values.cancellation_time_period}
          onTimeChange={hours => change({ cancellation_time_period: hours })}
        />
      </PolicyCard>
      <PolicyCard
        title="No-Show Policy"
        tooltip="Clients cannot be charged no-show fees without payment info enabled in Online Booking settings."
        isEnabled={values.noshow_enabled}
        placeholder="Add your no-show policy..."
        text={values.no_show_policy}
        onChangeText={text => change({ no_show_policy: text })}
        lacksText={lacksText.noshow}
      >
        <NoShowPolicySelector {...termsOf('noshow')} />
      </PolicyCard>
      <PolicyCard
        title="Deposit Policy"
        tooltip={
          auto_approve
            ? 'When auto-approve is enabled, clients will be charged the deposit immediately upon booking. Requires payment info to be enabled.'
            : 'When appointment requests are enabled, clients will only be charged the deposit after you approve their booking. Requires payment info to be enabled.'
        }
        isEnabled={values.deposit_enabled}
        placeholder="Add your deposit policy..."
        text={values.deposit_policy}
        onChangeText={text => change({ deposit_policy: text })}
        lacksText={lacksText.deposit}
      >
        <DepositPolicySelector {...termsOf('deposit')} />
      </PolicyCard>
    </SettingsPage>
  )
}
