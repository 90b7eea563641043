/*
 * Wraps the app in Stripe's providers for the payment sheet and for the card reader, and runs the
 * sheet. `present` first sets the sheet up with the request and then shows it: an error in the
 * first step is thrown, one in the second becomes an ending. The publishable key is also kept
 * outside React, because `look` asks Stripe without the SDK and has no access to the provider's
 * props.
 */
import {
  initPaymentSheet,
  PaymentSheet,
  presentPaymentSheet,
  StripeProvider,
} from '@stripe/stripe-react-native'
import { StripeTerminalProvider } from '@stripe/stripe-terminal-react-native'
import { useEffect } from 'react'
import { settings } from '@/constants/settings'
import { within } from '@/utils/timeout'
import { patienceMs } from '../no-answer'
import { readState } from './read-state'
import type { CardPaymentsApi } from './types'

let stripeKey = ''

export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({
  publishableKey,
  fetchTokenProvider,
  children,
}) => {
  // `void` keeps the effect from returning the key, which React would take for a cleanup function.
  // `look` depends on this having run.
  useEffect(() => void (stripeKey = publishableKey), [publishableKey])
  return (
    <StripeProvider
      publishableKey={publishableKey}
      urlScheme={settings.urlScheme}
      merchantIdentifier={settings.merchantIdentifier}
    >
      <StripeTerminalProvider
        logLevel={__DEV__ ? 'verbose' : 'none'}
        tokenProvider={fetchTokenProvider}
        localeConfig={{ type: 'cardLanguagePreferenceIfAvailable' }}
      >
        <>{children}</>
      </StripeTerminalProvider>
    </StripeProvider>
  )
}

export const paymentSheet: CardPaymentsApi['paymentSheet'] = {
  async present({ merchantName, payerName, returnUrl, allowsDelayedPayment, ...request }) {
    const { error: refusal } = await initPaymentSheet({
      merchantDisplayName: merchantName,
      customerId: request.customer,
      customerEphemeralKeySecret: request.ephemeralKey,
      paymentIntentClientSecret: request.paymentIntent,
      defaultBillingDetails: { name: payerName },
      returnURL: returnUrl,
      allowsDelayedPaymentMethods: allowsDelayedPayment,
      paymentMethodOrder: request.paymentMethodOrder,
      appearance: request.appearance,
      link: { display: PaymentSheet.LinkDisplay.NEVER },
    })
    // The sheet hasn't been shown at this point, so there is no ending to report.
    if (refusal) throw new Error(refusal.message, { cause: refusal })

    const { error } = await presentPaymentSheet()
    if (!error) return { status: 'paid' }
    // The SDK reports a closed sheet as an error too, told apart by its code. For other errors,
    // the spread carries `code` and `message` over into the ending.
    return error.code === 'Canceled' ? { status: 'cancelled' } : { status: 'failed', ...error }
  },

  /** Without a connection, the SDK's own function for this would crash the app on Android. */
  look: secret => within(patienceMs, readState(secret, stripeKey)),
}
