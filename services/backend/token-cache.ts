import { secureStore } from '@/platform/secure-store'
import type { TokenCache } from '@/platform/session/types'
import { logAppError } from './log'

/** Keeps her signed in on this phone. A failure stops nothing, because she can simply sign in again. */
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
