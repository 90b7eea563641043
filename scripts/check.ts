import { spawnSync } from 'node:child_process'
import { requireChromium } from '../tests/e2e/chromium'
import { buildWeb } from './web-build'

/** Everything that must hold, the quick ones first. A text is a command line of an installed package. */
const checks: Record<string, string | (() => void)> = {
  'Types of the routes': 'expo customize tsconfig.json',
  Types: 'tsc --noEmit',
  Lint: 'eslint . --max-warnings 0',
  Format: 'biome check',
  'Types of the database': 'tsx scripts/db-types.ts --check',
  'Unit tests': 'vitest run',
  'App for the browser': buildWeb,
  'App for Android': 'tsx scripts/check-android.ts',
  Chromium: requireChromium,
  'Browser tests': 'playwright test',
}

function passes(check: string | (() => void)): boolean {
  if (typeof check === 'string') {
    const env = { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' }
    return spawnSync('npx', ['--no-install', ...check.split(' ')], { stdio: 'inherit', env }).status === 0
  }
  try {
    check()
    return true
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    return false
  }
}

const failed = Object.entries(checks).filter(([name, check]) => {
  const start = performance.now()
  console.log(`\n== ${name}`)
  const passed = passes(check)
  console.log(
    `== ${name}: ${passed ? 'passed' : 'FAILED'} after ${Math.round((performance.now() - start) / 1000)} s`,
  )
  return !passed
})

if (failed.length > 0) console.log(`\nFailed: ${failed.map(([name]) => name).join(', ')}`)
console.log(`\n${Object.keys(checks).length - failed.length} passed, ${failed.length} failed`)
process.exitCode = failed.length > 0 ? 1 : 0
