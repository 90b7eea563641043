import {
  initPaymentSheet,
  PaymentSheet,
  presentPaymentSheet,
  StripeProvider,
} from '@stripe/stripe-react-native'
import { StripeTerminalProvider } from '@stripe/stripe-terminal-react-native'
import { useEffect } from 'react'
import { settings } from '@/constants/settings'
import { isRecord } from '@/utils/records'
import { within } from '@/utils/timeout'
import { patienceMs } from '../no-answer'
import type { CardPaymentsApi, PaymentState } from './types'

let stripeKey = ''

export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({
  publishableKey,
  fetchTokenProvider,
  children,
}) => {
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

/** Some payments take days to arrive. They count as paid as soon as the client has agreed. */
const paidStates: unknown[] = ['succeeded', 'processing', 'requires_capture']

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

  /** Without a connection, the SDK's own function for this would crash the app on Android. */
  async look(secret) {
    const [id] = secret.split('_secret_')
    const address = `https://api.stripe.com/v1/payment_intents/${id}?client_secret=${encodeURIComponent(secret)}`
    return within(patienceMs, readState(address))
  },
}

async function readState(address: string): Promise<PaymentState> {
  const response = await fetch(address, { headers: { Authorization: `Bearer ${stripeKey}` } })
  if (response.status === 404) return 'void'
  const intent: unknown = await response.json()
  if (!response.ok || !isRecord(intent)) throw new Error(`Stripe answered with status ${response.status}.`)
  if (paidStates.includes(intent.status)) return 'paid'
  return intent.status === 'canceled' ? 'void' : 'open'
}
