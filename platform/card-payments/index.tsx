import { StripeProvider } from '@stripe/stripe-react-native'
import { StripeTerminalProvider, useStripeTerminal } from '@stripe/stripe-terminal-react-native'
import { type PropsWithChildren, useEffect, useEffectEvent } from 'react'
import { settings } from '@/constants/settings'
import type { CardPaymentsApi } from './types'

export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({
  publishableKey,
  fetchTokenProvider,
  onReaderFailure,
  children,
}) => (
  <StripeProvider
    publishableKey={publishableKey}
    urlScheme={settings.urlScheme}
    merchantIdentifier={settings.merchantIdentifier}
  >
    <StripeTerminalProvider
      logLevel="verbose"
      tokenProvider={fetchTokenProvider}
      localeConfig={{ type: 'cardLanguagePreferenceIfAvailable' }}
    >
      <CardReader onFailure={onReaderFailure}>{children}</CardReader>
    </StripeTerminalProvider>
  </StripeProvider>
)

/** Prepares the card reader in the background. Nothing waits for it: checkout prepares it again if need be. */
function CardReader({ onFailure, children }: PropsWithChildren<{ onFailure(error: unknown): void }>) {
  const { initialize } = useStripeTerminal()
  const ready = useEffectEvent(async () => {
    try {
      const { error } = await initialize()
      if (error) onFailure(error)
    } catch (error) {
      onFailure(error)
    }
  })
  useEffect(() => void ready(), [])
  return children
}
