import { execFile } from 'node:child_process'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { hashFiles } from '../sandbox/hash-files'

const root = join(import.meta.dirname, '..')
const mark = join(root, 'dist/web.sources')

/** The exported app for the browser. */
export const webRoot = join(root, 'dist/web')

/** Everything that ends up in the export or decides how it is built. */
const sources = [
  ...['routes', 'components', 'hooks', 'actions', 'services', 'utils', 'constants', 'platform'],
  ...['assets', 'public'],
  ...['index.ts', 'app.config.ts', 'metro.config.js', 'package-lock.json', '.env'],
]

/** Exports the app for the browser, unless nothing has changed since the last export. */
export async function buildWeb(): Promise<void> {
  const state = hashFiles(sources.map(path => join(root, path)))
  if (existsSync(webRoot) && existsSync(mark) && readFileSync(mark, 'utf8') === state) return

  // An export that fails half-way must not count as the last good one.
  rmSync(mark, { force: true })
  await exportApp('web', root, webRoot)
  writeFileSync(mark, state)
}

/** Builds the app as users get it: with minified scripts for the browser, with byte code for a phone. */
export async function exportApp(platform: 'web' | 'android', project: string, output: string): Promise<void> {
  const env = { ...process.env, CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' }
  // Windows has no program called `npx`.
  const expo = join(root, 'node_modules/expo/bin/cli')
  const words = [expo, 'export', '--platform', platform, '--output-dir', output]
  try {
    await promisify(execFile)(process.execPath, words, { cwd: project, env, maxBuffer: 2 ** 28 })
  } catch (error) {
    const { stdout, stderr } = error as { stdout: string; stderr: string }
    throw new Error(`The app could not be built (${platform}).\n${stdout}${stderr}`)
  }
}
