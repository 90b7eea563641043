import type { SecureStore } from './types'

export const secureStore: SecureStore = {
  get: async key => localStorage.getItem(key),
  set: async (key, value) => localStorage.setItem(key, value),
  remove: async key => localStorage.removeItem(key),
}
