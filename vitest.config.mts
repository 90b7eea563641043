import { defineConfig } from 'vitest/config'

// Clocks change here, so the tests meet days of 23 and 25 hours also on a machine that runs in UTC.
process.env.TZ ??= 'America/Los_Angeles'

const root = `${import.meta.dirname}/`

export default defineConfig({
  define: { __DEV__: 'true', 'process.env.EXPO_OS': '"web"' },
  resolve: {
    alias: [
      { find: /^@\//, replacement: root },
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^expo$/, replacement: 'expo-modules-core' },
    ],
    extensions: ['.web.ts', '.web.tsx', '.web.js', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    include: ['**/*.test.{ts,tsx}'],
    exclude: ['**/node_modules/**', 'tests/e2e/**', 'dist/**'],
    // Threads share one compiled copy of the embedded database; separate processes would each compile their own.
    pool: 'threads',
    // Many tests start a database, which takes a while on a busy machine.
    testTimeout: 30_000,
    hookTimeout: 60_000,
    // Otherwise a spy would stay for the tests after its own.
    restoreMocks: true,
  },
})
