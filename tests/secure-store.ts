/** Stands in for the phone's secure storage: `vi.mock('@/platform/secure-store', () => import('@/tests/secure-store'))`. */
const entries = new Map<string, string>()

export const secureStore = {
  get: async (key: string) => entries.get(key) ?? null,
  set: async (key: string, value: string) => void entries.set(key, value),
  remove: async (key: string) => void entries.delete(key),
}
