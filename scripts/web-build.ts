import { execFile } from 'node:child_process'
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { gzipSync } from 'node:zlib'
import { hashFiles } from '../sandbox/hash-files'
import { writeWhole } from '../sandbox/write-whole'

const root = join(import.meta.dirname, '..')
const mark = join(root, 'dist/web.sources')

/** The exported app for the browser. */
export const webRoot = join(root, 'dist/web')

/** Everything that ends up in the export or decides how it is built. */
const sources = [
  ...['routes', 'components', 'hooks', 'actions', 'services', 'utils', 'constants', 'platform'],
  ...['assets', 'public'],
  ...['index.ts', 'app.config.ts', 'metro.config.js', 'package-lock.json', '.env'],
  'scripts/web-build.ts',
]

/** Exports the app for the browser, unless nothing has changed since the last export. */
export async function buildWeb(): Promise<void> {
  const state = hashFiles(sources.map(path => join(root, path)))
  if (existsSync(webRoot) && existsSync(mark) && readFileSync(mark, 'utf8') === state) return

  console.log('Building the app for the browser. This can take a few minutes.')
  // Others may be building or showing the app just now.
  await writeWhole(webRoot, async unfinished => {
    await exportApp('web', root, unfinished)
    compressScripts(unfinished)
    rmSync(mark, { force: true })
    rmSync(webRoot, { recursive: true, force: true })
  })
  writeFileSync(mark, state)
}

/** Compressing them once, not at each start or request, costs nobody any time. */
function compressScripts(app: string): void {
  const folder = join(app, '_expo/static/js/web')
  for (const name of readdirSync(folder).filter(name => name.endsWith('.js'))) {
    const script = join(folder, name)
    writeFileSync(`${script}.gz`, gzipSync(readFileSync(script)))
  }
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
