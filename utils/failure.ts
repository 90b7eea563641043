const words = {
  /** Nothing was reached, and nothing has changed. */
  offline: 'The server could not be reached. Please check your connection.',
  /** The answer got lost: it may have been done all the same. */
  unanswered: 'We got no answer, so this may or may not have gone through. Please check your connection.',
  /** The server understood, and won't do it. */
  refused: 'This was not possible.',
  /** What it was about is no longer there. */
  gone: 'This is no longer there.',
  /** Her sign-in has ended. */
  signedOut: 'Please sign in again.',
  /** Something else is in the way, as another appointment at the same time. */
  conflict: 'Something has changed in the meantime. Please check and try again.',
  /** A fault of the app or of the server. */
  broken: 'Something went wrong. Please try again later.',
}

export type FailureKind = keyof typeof words

/** Tells failures of one kind apart where a screen does something else for each. */
const reasons = {
  timeTaken: 'Appointment overlaps with existing appointment',
  clientLimit: 'You have reached the limit of new clients for one day. Please continue tomorrow.',
  questionRepeated: 'A question with this text already exists in this form.',
  /** The client has paid the deposit, but the request isn't confirmed. Another try charges nothing. */
  depositPaid: 'The deposit was paid, but the appointment is not confirmed yet.',
  /** The client's membership credits are still spent, and nothing else has been done. */
  creditsKept: 'Unable to refund membership credits.',
  /** The card is charged; another try only notes why the visit didn't take place. */
  feePaid: 'The fee was charged, but the appointment could not be updated.',
  /** Her new picture is stored, but her profile goes on showing the one before. */
  pictureNotShown: 'Your profile still shows the previous picture.',
}

export type FailureReason = keyof typeof reasons

type Details = { message?: string; status?: number; reason?: FailureReason; cause?: unknown }

/** Everything that goes wrong between the app and a server. The message is the server's own where it sent one. */
export class Failure extends Error {
  readonly status?: number
  readonly reason?: FailureReason

  constructor(
    readonly kind: FailureKind,
    { status, reason, message = reason ? reasons[reason] : words[kind], cause }: Details = {},
  ) {
    super(message, { cause })
    this.status = status
    this.reason = reason
  }
}

export const hasFailed = (error: unknown, as: FailureKind | FailureReason): boolean =>
  error instanceof Failure && (error.kind === as || error.reason === as)

/** For a request that only reads or only prepares another one: without an answer, nothing has been done. */
export const asNotBegun = (error: unknown): unknown =>
  hasFailed(error, 'unanswered') ? new Failure('offline', { cause: error }) : error

/** What to tell her where a screen has no words of its own. */
export const describeFailure = (error: unknown): string =>
  words[error instanceof Failure ? error.kind : 'broken']
