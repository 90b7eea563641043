import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const root = join(import.meta.dirname, '..')
const mark = join(root, 'dist/web.sources')

/** The exported app for the browser. */
export const webRoot = join(root, 'dist/web')

/** Everything that ends up in the export or decides how it is made. */
const sources = [
  ...['routes', 'components', 'hooks', 'actions', 'services', 'utils', 'constants', 'platform'],
  ...['assets', 'public'],
  ...['index.ts', 'app.config.ts', 'metro.config.js', 'package-lock.json', '.env'],
]

function filesOf(path: string): string[] {
  if (!existsSync(path)) return []
  if (!statSync(path).isDirectory()) return [path]
  return readdirSync(path)
    .sort()
    .flatMap(name => filesOf(join(path, name)))
}

/** Exports the app for the browser unless the last export was made from the same sources. */
export function buildWeb(): void {
  const hash = createHash('sha256')
  for (const file of sources.flatMap(name => filesOf(join(root, name))))
    hash.update(file).update(readFileSync(file))
  const state = hash.digest('hex')
  if (existsSync(webRoot) && existsSync(mark) && readFileSync(mark, 'utf8') === state) return

  // An export that fails half-way must not count as the last good one.
  rmSync(mark, { force: true })
  exportWeb(root, webRoot)
  writeFileSync(mark, state)
}

export function exportWeb(project: string, output: string): void {
  const { status, stdout, stderr } = spawnSync(
    'npx',
    ['expo', 'export', '--platform', 'web', '--output-dir', output],
    {
      cwd: project,
      encoding: 'utf8',
      env: { ...process.env, CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' },
    },
  )
  if (status !== 0) throw new Error(`The app could not be built for the browser.\n${stdout}${stderr}`)
}
