import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The browser for the tests: the one that CHROMIUM_PATH names, or else the first on the PATH. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = process.env.PATH?.split(delimiter) ?? []
  return names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** Installs Debian's Chromium where that is possible without asking anybody. */
export async function requireChromium(): Promise<void> {
  if (!findChromium() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the browser tests.')
    const apt = (...words: string[]) =>
      once(spawn('apt-get', ['-qq', ...words], { stdio: ['ignore', 'ignore', 'inherit'] }), 'exit')
    await apt('update')
    await apt('install', '-y', '--no-install-recommends', 'chromium')
  }
  const chromium = findChromium()
  if (!chromium || !existsSync(chromium)) {
    throw new Error('The browser tests need Chromium: install it, or name its program in CHROMIUM_PATH.')
  }
}
