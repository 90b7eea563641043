import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { requireChromium } from '../tests/e2e/chromium'
import { buildWeb } from './web-build'

/** A function, or the command line of an installed package. */
type Check = string | (() => Promise<void>)

/**
 * Everything that must hold, in rounds. The checks of one round run at the same time. Tests have the machine to
 * themselves, because some depend on time.
 */
const rounds: Record<string, Check>[] = [
  { 'Types of the routes': 'expo customize tsconfig.json' },
  {
    Types: 'tsc --noEmit',
    Lint: 'eslint . --max-warnings 0',
    Format: 'biome check',
    'Types of the database': 'tsx scripts/db-types.ts --check',
    'App for the browser': buildWeb,
    'App for Android': 'tsx scripts/check-android.ts',
    Chromium: requireChromium,
  },
  { 'Unit tests': 'vitest run' },
  { 'Browser tests': 'playwright test' },
]

type Print = (text: string) => void

async function passes(check: Check, print: Print): Promise<boolean> {
  if (typeof check === 'string') {
    const env = { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' }
    const command = spawn('npx', ['--no-install', ...check.split(' ')], {
      stdio: ['ignore', 'pipe', 'pipe'],
      env,
    })
    for (const stream of [command.stdout, command.stderr]) stream.setEncoding('utf8').on('data', print)
    const [code] = await once(command, 'close')
    return code === 0
  }
  try {
    await check()
    return true
  } catch (error) {
    print(`${error instanceof Error ? error.message : error}\n`)
    return false
  }
}

/** Prints a check's output as it comes, or all at once at the end if other checks run beside it. */
async function run(name: string, check: Check, isAlone: boolean): Promise<boolean> {
  const start = performance.now()
  const kept: string[] = []
  const print: Print = text => void (isAlone ? process.stdout.write(text) : kept.push(text))
  print(`\n== ${name}\n`)
  const passed = await passes(check, print)
  const seconds = Math.round((performance.now() - start) / 1000)
  print(`== ${name}: ${passed ? 'passed' : 'FAILED'} after ${seconds} s\n`)
  process.stdout.write(kept.join(''))
  return passed
}

const results: { name: string; passed: boolean }[] = []
for (const round of rounds) {
  const checks = Object.entries(round)
  results.push(
    ...(await Promise.all(
      checks.map(async ([name, check]) => ({ name, passed: await run(name, check, checks.length === 1) })),
    )),
  )
}

const failed = results.filter(({ passed }) => !passed).map(({ name }) => name)
if (failed.length > 0) console.log(`\nFailed: ${failed.join(', ')}`)
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`)
process.exitCode = failed.length > 0 ? 1 : 0
