import type { AuthStrategy } from '@/constants/enums'

/** The state of an attempt to sign in. She can be signed in only once it has a session. */
export type Attempt = {
  /** "complete", "needs_new_password", "needs_second_factor" or another of the service's states. */
  status: string | null
  createdSessionId: string | null
}

type CodeStrategy = 'email_code' | 'reset_password_email_code'

type PhoneNumberFields = {
  id: string
  /** "+1" and ten digits. */
  phoneNumber: string
  verification: { status: string | null }
}

/** What an account knows about its owner. */
export type Account = {
  id: string
  firstName: string | null
  lastName: string | null
  fullName: string | null
  username: string | null
  primaryEmailAddress: { emailAddress: string } | null
  phoneNumbers: PhoneNumberFields[]
}

/** One number of an account. A verified one can't be verified again. */
export type PhoneNumber = PhoneNumberFields & {
  /** Texts a code to this number. */
  prepareVerification(): Promise<unknown>
  attemptVerification(answer: { code: string }): Promise<unknown>
}

export type SignedInUser = Omit<Account, 'phoneNumbers'> & {
  phoneNumbers: PhoneNumber[]
  reload(): Promise<SignedInUser>
  createPhoneNumber(fields: { phoneNumber: string }): Promise<PhoneNumber>
  update(fields: { primaryPhoneNumberId: string }): Promise<unknown>
  /** Ends her sign-ins on all other phones. */
  updatePassword(fields: { currentPassword: string; newPassword: string }): Promise<unknown>
  delete(): Promise<unknown>
}

/**
 * Sign-in, sign-up and changes to an account. The service remembers the attempt that is under way, so a code can be
 * checked without the address. A refused call throws a `Failure` whose message she may read.
 */
export type SignInApi = {
  signIn: {
    /** With a password, or with a code that it e-mails. */
    create(
      credentials: { identifier: string; password: string } | { identifier: string; strategy: CodeStrategy },
    ): Promise<Attempt>
    attemptFirstFactor(answer: { strategy: CodeStrategy; code: string }): Promise<Attempt>
    /** Ends all her earlier sign-ins. */
    resetPassword(fields: { password: string }): Promise<Attempt>
  }
  signUp: {
    create(fields: { emailAddress: string; password: string }): Promise<unknown>
    /** E-mails a code. */
    prepareEmailAddressVerification(how: { strategy: 'email_code' }): Promise<unknown>
    attemptEmailAddressVerification(answer: { code: string }): Promise<Attempt>
  }
  /** Opens the provider's page, where she signs in or creates an account. There is no session if she cancels. */
  useOAuthFlow(strategy: AuthStrategy): () => Promise<Pick<Attempt, 'createdSessionId'>>
  /** Makes this session the signed-in one. */
  setActive(sessionId: string): Promise<void>
  /** Signs her out on this phone, even if the service refuses or doesn't answer. */
  signOut(): Promise<void>
  useSignedInUser(): SignedInUser | null
  /** The service refuses new phone numbers, new passwords and deletion unless she has proved recently who she is. */
  freshSignIn: {
    isDue(): Promise<boolean>
    /** E-mails a code. */
    prepare(): Promise<void>
    attempt(code: string): Promise<void>
  }
}
