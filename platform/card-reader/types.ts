export type ReaderProblem =
  | 'noReader'
  /** The location that it was to be connected at is not known to Stripe. */
  | 'wrongLocation'
  /** Somebody ended it on the phone's own screen. */
  | 'cancelled'
  | 'other'

/** Why the phone can't read a card. */
export class ReaderFailure extends Error {
  constructor(
    readonly problem: ReaderProblem,
    message: string,
    cause?: unknown,
  ) {
    super(message, { cause })
  }
}

/** `read`: a card was held to the phone, and isn't charged yet. */
export type ReaderPayment = 'open' | 'read' | 'paid'

/** The phone itself as a card reader. Whatever it can't do fails with a `ReaderFailure`. */
export type CardReader = {
  isConnected(): Promise<boolean>
  /** Looks for the phone's own reader, and first asks for what the system wants to be asked for. */
  find(): Promise<void>
  /** Connects what `find` has found. */
  connect(locationId: string): Promise<void>
  /** How a payment stands at Stripe. From then on it is this one that is collected and charged. */
  look(clientSecret: string): Promise<ReaderPayment>
  /** Waits until a card is held to the phone. */
  collect(): Promise<void>
  charge(): Promise<void>
  /** Ends `find`. Left to itself it would go on, and refuse the next one. */
  cancelFinding(): Promise<void>
  cancelCollecting(): Promise<void>
  disconnect(): Promise<void>
}

export type CardReaderApi = { useCardReader(): CardReader }
