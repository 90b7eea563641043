import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from '@playwright/test'

const programs = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** Where Chrome and Edge are, which need not be on the PATH. */
const installed = [
  '/opt/google/chrome/chrome',
  '/opt/microsoft/msedge/msedge',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
]

/**
 * The browser for the tests: the one that CHROMIUM_PATH names, the first on the PATH, an installed Chrome or Edge, or
 * the one that Playwright has downloaded.
 */
export function findChromium(): string | undefined {
  const folders = process.env.PATH?.split(delimiter) ?? []
  const onPath = programs.flatMap(name => folders.map(folder => join(folder, name)))
  return [process.env.CHROMIUM_PATH ?? '', ...onPath, ...installed, chromium.executablePath()].find(
    existsSync,
  )
}

/** Ubuntu has `apt-get` as well, but its package leads to another store, and has no browser in it. */
function isDebian(): boolean {
  const description = '/etc/os-release'
  return existsSync(description) && /^ID=debian$/m.test(readFileSync(description, 'utf8'))
}

const run = (program: string, ...words: string[]) =>
  once(spawn(program, words, { stdio: ['ignore', 'ignore', 'inherit'] }), 'exit')

/** Installs Chromium if there is no browser for the tests. */
export async function requireChromium(): Promise<void> {
  if (findChromium()) return
  console.log('Installing Chromium for the browser tests.')
  // Debian's package brings the libraries that it needs, but only root may install it.
  if (process.getuid?.() === 0 && isDebian()) {
    await run('apt-get', '-qq', 'update')
    await run('apt-get', '-qq', 'install', '-y', '--no-install-recommends', 'chromium')
  }
  if (!findChromium()) await run('npx', 'playwright', 'install', 'chromium')
  if (!findChromium()) {
    throw new Error('The browser tests need Chromium: install it, or name its program in CHROMIUM_PATH.')
  }
}
