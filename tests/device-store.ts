/** Stands in for the phone's store: `vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))`. */
export const entries = new Map<string, string>()

/**
 * The methods work on the exported `entries`, so a test can fill or inspect the store directly. A
 * missing key reads as null, as in the real store.
 */
export default {
  getItem: async (key: string) => entries.get(key) ?? null,
  setItem: async (key: string, value: string) => void entries.set(key, value),
  removeItem: async (key: string) => void entries.delete(key),
  multiRemove: async (keys: string[]) => keys.forEach(key => entries.delete(key)),
  getAllKeys: async () => [...entries.keys()],
}
