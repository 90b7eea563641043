import { defineConfig } from '@playwright/test'
import { findChromium } from './tests/e2e/chromium'

export default defineConfig({
  testDir: 'tests/e2e',
  globalSetup: './tests/e2e/build.ts',
  outputDir: 'test-results',
  fullyParallel: true,
  // On a busy machine, a test may take three times as long as usual.
  timeout: 90_000,
  forbidOnly: Boolean(process.env.CI),
  // A busy machine shouldn't fail the run. Tests that pass only on the second try are listed as flaky and deserve a
  // look.
  retries: 1,
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    deviceScaleFactor: 2,
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
    // Tracing every test would take a quarter longer. `npx playwright test --trace on` does it when you need a trace.
    trace: 'off',
  },
})
