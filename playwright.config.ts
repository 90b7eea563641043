import { defineConfig } from '@playwright/test'
import { findChromium } from './tests/e2e/chromium'

export default defineConfig({
  testDir: 'tests/e2e',
  globalSetup: './tests/e2e/build.ts',
  outputDir: 'test-results',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A busy machine fails no run. What passes only the second time is listed as flaky, and deserves a look.
  retries: 1,
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    deviceScaleFactor: 2,
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
    // A trace of every test would cost a quarter of the time: `npx playwright test --trace on` makes one.
    trace: 'off',
  },
})
