import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import type { Outbox } from '../outbox'
import { createAccounts } from './accounts'
import { createAttempts } from './attempts'
import { createCodes } from './codes'
import { createAccountDeletion } from './delete-account'
import { createPhoneNumbers } from './phone-numbers'

export type SignInService = ReturnType<typeof createSignInService>

/** Stands in for the sign-in service: its accounts, the ways into them, and what an account may change about itself. */
export function createSignInService(data: DataService, outbox: Outbox, clock: Clock) {
  const accounts = createAccounts(data, clock)
  const codes = createCodes(data, outbox, clock)
  return {
    accounts,
    codes,
    attempts: createAttempts(data, accounts, codes),
    phoneNumbers: createPhoneNumbers(data, codes),
    deleteAccount: createAccountDeletion(data, outbox),
  }
}
