import {
  ErrorCode,
  type PaymentIntent,
  type Reader,
  type StripeError,
  useStripeTerminal,
} from '@stripe/stripe-terminal-react-native'
import { useEffect, useState } from 'react'
import { PermissionsAndroid, Platform } from 'react-native'
import { type CardReader, type CardReaderApi, ReaderFailure, type ReaderProblem } from './types'

const cancelled: string[] = [ErrorCode.CANCELED, ErrorCode.CANCELED_BY_READER]

function failureOf(error: StripeError): ReaderFailure {
  // There is no code for this. Android passes on Stripe's "No such location".
  const isLocation = /no such location|invalid location|location id/i.test(error.message)
  const problem: ReaderProblem = cancelled.includes(error.code)
    ? 'cancelled'
    : isLocation
      ? 'wrongLocation'
      : 'other'
  return new ReaderFailure(problem, error.message, error)
}

function check<Answer extends { error?: StripeError }>(answer: Answer): Answer {
  if (answer.error) throw failureOf(answer.error)
  return answer
}

/** Some payments take a while to arrive. They count as paid as soon as the client has agreed. */
const paidStates = ['succeeded', 'processing', 'requiresCapture']

/** Stripe reports where a card is taken. Since Android 12 it needs no more than the approximate location. */
async function askForLocation() {
  if (Platform.OS !== 'android') return
  const { ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION } = PermissionsAndroid.PERMISSIONS
  const permission = Number(Platform.Version) >= 31 ? ACCESS_COARSE_LOCATION : ACCESS_FINE_LOCATION
  const answer = await PermissionsAndroid.request(permission, {
    title: 'Location',
    message: 'Stripe needs to know where a card is taken.',
    buttonPositive: 'Continue',
  })
  if (answer !== PermissionsAndroid.RESULTS.GRANTED)
    throw new ReaderFailure('other', 'Allow access to your location to take cards with your phone.')
}

type Terminal = ReturnType<typeof useStripeTerminal>

/** Remembers the reader and the payment between two steps. */
function createReader(terminal: () => Terminal) {
  let reader: Reader.Type | undefined
  let intent: PaymentIntent.Type | undefined
  let onFound = () => {}

  const inHand = () => {
    if (!intent) throw new ReaderFailure('other', 'There is no payment to take.')
    return { paymentIntent: intent }
  }

  /** Not possible before she has signed in, because Stripe's SDK starts with a token from the server. */
  async function prepare() {
    if (terminal().getIsInitialized()) return
    const { error } = await terminal().initialize()
    if (error) throw new ReaderFailure('other', 'Failed to initialize Tap to Pay', error)
  }

  const cardReader: CardReader = {
    async isConnected() {
      await prepare()
      return (await terminal().getConnectionStatus()) === 'connected'
    },

    async find() {
      await askForLocation()
      reader = undefined
      await new Promise<void>((resolve, reject) => {
        onFound = resolve
        // Discovery goes on until a reader is connected. It ends earlier only if there is none.
        terminal()
          // Stripe refuses to read real cards in a development build.
          .discoverReaders({ discoveryMethod: 'tapToPay', simulated: __DEV__ })
          .then(check)
          .then(() => reader ?? reject(new ReaderFailure('noReader', 'No Tap to Pay readers found')))
          .catch(reject)
      })
    },

    async connect(locationId) {
      if (!reader) throw new ReaderFailure('noReader', 'No Tap to Pay readers found')
      const { error } = await terminal().connectReader({ discoveryMethod: 'tapToPay', reader, locationId })
      if (error && error.code !== ErrorCode.ALREADY_CONNECTED_TO_READER) throw failureOf(error)
    },

    async look(clientSecret) {
      await prepare()
      const { paymentIntent, error } = await terminal().retrievePaymentIntent(clientSecret)
      if (error) throw failureOf(error)
      intent = paymentIntent
      if (intent.status && paidStates.includes(intent.status)) return 'paid'
      return intent.status === 'requiresConfirmation' ? 'read' : 'open'
    },

    async collect() {
      intent = check(await terminal().collectPaymentMethod(inHand())).paymentIntent
    },

    async charge() {
      check(await terminal().confirmPaymentIntent(inHand()))
    },

    async cancelFinding() {
      check(await terminal().cancelDiscovering())
    },

    async cancelCollecting() {
      check(await terminal().cancelCollectPaymentMethod())
    },

    async disconnect() {
      check(await terminal().clearCachedCredentials())
      await terminal().disconnectReader()
    },
  }
  return {
    cardReader,
    hear(readers: Reader.Type[]) {
      reader = readers[0]
      if (reader) onFound()
    },
  }
}

export const useCardReader: CardReaderApi['useCardReader'] = () => {
  const [{ cardReader, hear, connectTo }] = useState(() => {
    let terminal: Terminal
    return { ...createReader(() => terminal), connectTo: (latest: Terminal) => void (terminal = latest) }
  })
  const terminal = useStripeTerminal({ onUpdateDiscoveredReaders: hear })
  useEffect(() => connectTo(terminal))
  return cardReader
}
