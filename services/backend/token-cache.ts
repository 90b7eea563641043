import { secureStore } from '@/platform/secure-store'
import type { TokenCache } from '@/platform/session/types'
import { logAppError } from './log'

/** Keeps the sign-in on the phone. Without it she signs in again, so a failure stops nothing. */
export const tokenCache: TokenCache = {
  async getToken(key) {
    try {
      return await secureStore.get(key)
    } catch (error) {
      void logAppError(error, 'tokenCache', '_layout')
      return null
    }
  },
  async saveToken(key, token) {
    try {
      await secureStore.set(key, token)
    } catch (error) {
      void logAppError(error, 'tokenCache', '_layout')
    }
  },
}
