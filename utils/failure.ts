const kinds = {
  /** The server wasn't reached, so nothing has changed. */
  offline: 'The server could not be reached. Please check your connection.',
  /** The answer got lost, but the request may have gone through. */
  unanswered: 'We got no answer, so this may or may not have gone through. Please check your connection.',
  /** The server understood the request, but won't do it. */
  refused: 'This was not possible.',
  /** Whatever the request was about no longer exists. */
  gone: 'This is no longer there.',
  /** Her sign-in has ended. */
  signedOut: 'Please sign in again.',
  /** Something else is in the way, such as another appointment at the same time. */
  conflict: 'Something has changed in the meantime. Please check and try again.',
  /** A fault in the app or on the server. */
  broken: 'Something went wrong. Please try again later.',
}

export type FailureKind = keyof typeof kinds

/** Reasons that tell failures of the same kind apart, for screens that treat them differently. */
const reasons = {
  timeTaken: 'Appointment overlaps with existing appointment',
  /** The visit was cancelled or missed after she had opened it. */
  cancelledSince: 'This appointment was cancelled.',
  clientLimit: 'You have reached the limit of new clients for one day. Please continue tomorrow.',
  questionRepeated: 'A question with this text already exists in this form.',
  /** The client has already paid in another way, for example with a payment link. */
  paidBefore: 'This has already been paid.',
  tooManyRequests: 'Too many requests',
  noStripeAccount: 'Please connect a Stripe account.',
  noBusinessAddress: 'Please set up a business address.',
  usernameRefused: 'Please choose another username.',
  wrongPassword: 'The password is not correct.',
  /** She has to prove who she is before the sign-in service allows this. */
  freshSignInDue: 'Please confirm that it is you.',
  otherPageOpen: 'Please close other browser windows and try again',
  /** The client has paid the deposit, but the request isn't confirmed yet. Trying again charges nothing more. */
  depositPaid: 'The deposit was paid, but the appointment is not confirmed yet.',
  noCardYet: 'Add texts once first. Auto-reload uses the card you pay with.',
  /** The client hasn't got the membership credits back, and nothing else has been done. */
  creditsKept: 'Unable to refund membership credits.',
  /** The card has been charged. Trying again only records why the visit didn't take place. */
  feePaid: 'The fee was charged, but the appointment could not be updated.',
  /** Her new picture is stored, but her profile still shows the previous one. */
  pictureNotShown: 'Your profile still shows the previous picture.',
}

export type FailureReason = keyof typeof reasons

/** She reads these as they stand. For the others, the screens have words of their own. */
const toldAsTheyStand: FailureReason[] = ['cancelledSince', 'clientLimit']

type Details = {
  message?: string
  words?: string
  status?: number
  reason?: FailureReason
  cause?: unknown
}

/** Anything that goes wrong between the app and a server. If the server sent a message, the failure carries it. */
export class Failure extends Error {
  readonly status?: number
  readonly reason?: FailureReason
  /** A sentence for her, which says more than the screen could. The message may also be raw text of the database. */
  readonly words?: string

  constructor(
    readonly kind: FailureKind,
    {
      status,
      reason,
      words,
      message = words ?? (reason ? reasons[reason] : kinds[kind]),
      cause,
    }: Details = {},
  ) {
    super(message, { cause })
    this.status = status
    this.reason = reason
    this.words = words ?? (reason && toldAsTheyStand.includes(reason) ? message : undefined)
  }
}

export const hasFailed = (error: unknown, as: FailureKind | FailureReason): boolean =>
  error instanceof Failure && (error.kind === as || error.reason === as)

/** For a request that only reads, or only prepares another one: if no answer came, nothing has happened. */
export const asNotBegun = (error: unknown): unknown =>
  hasFailed(error, 'unanswered') ? new Failure('offline', { cause: error }) : error

/** What to tell her when the screen has no words of its own. */
export const describeFailure = (error: unknown): string =>
  kinds[error instanceof Failure ? error.kind : 'broken']
