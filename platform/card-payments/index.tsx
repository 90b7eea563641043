import {
  initPaymentSheet,
  PaymentIntent,
  PaymentSheet,
  presentPaymentSheet,
  retrievePaymentIntent,
  StripeProvider,
} from '@stripe/stripe-react-native'
import { StripeTerminalProvider } from '@stripe/stripe-terminal-react-native'
import { settings } from '@/constants/settings'
import type { CardPaymentsApi } from './types'

export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({
  publishableKey,
  fetchTokenProvider,
  children,
}) => (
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

/** Some payments take days to arrive. They count as paid as soon as the client has agreed. */
const paidStates = [
  PaymentIntent.Status.Succeeded,
  PaymentIntent.Status.Processing,
  PaymentIntent.Status.RequiresCapture,
]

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
    if (refusal) throw new Error(refusal.message, { cause: refusal })

    const { error } = await presentPaymentSheet()
    if (!error) return { status: 'paid' }
    return error.code === 'Canceled' ? { status: 'cancelled' } : { status: 'failed', ...error }
  },

  async isPaid(secret) {
    const { paymentIntent, error } = await retrievePaymentIntent(secret)
    if (error) throw new Error(error.message, { cause: error })
    return paidStates.includes(paymentIntent.status)
  },
}
