export type ReaderProblem =
  | 'noReader'
  /** Stripe doesn't know the location where the reader should connect. */
  | 'wrongLocation'
  /** Somebody cancelled it on the phone's own screen. */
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

/** `read`: a card was held to the phone, but hasn't been charged yet. */
type ReaderPayment = 'open' | 'read' | 'paid'

/** The phone itself as a card reader. Whenever something doesn't work, it throws a `ReaderFailure`. */
export type CardReader = {
  isConnected(): Promise<boolean>
  /** Looks for the phone's own reader, after asking for the permissions that the system demands. */
  find(): Promise<void>
  /** Connects the reader that `find` has found. */
  connect(locationId: string): Promise<void>
  /** Looks up how far a payment has got at Stripe. `collect` and `charge` then work on this payment. */
  look(clientSecret: string): Promise<ReaderPayment>
  /** Waits until a card is held to the phone. */
  collect(): Promise<void>
  charge(): Promise<void>
  /** Ends `find`, which would otherwise go on and block the next one. */
  cancelFinding(): Promise<void>
  cancelCollecting(): Promise<void>
  disconnect(): Promise<void>
}

export type CardReaderApi = { useCardReader(): CardReader }
