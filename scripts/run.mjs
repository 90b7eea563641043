// `node scripts/run.mjs <name>` runs scripts/<name>.ts. It is the first thing to run in a fresh clone, so it is plain
// JavaScript, and checks the version of Node and installs the packages before anything needs them.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = new URL('../', import.meta.url)
const readJson = path => JSON.parse(readFileSync(new URL(path, root), 'utf8'))

function stop(message) {
  console.error(message)
  process.exit(1)
}

/** Compares the lock file with npm's own list of what it has installed. Optional packages may never be installed. */
function packagesAreThere() {
  const notes = 'node_modules/.package-lock.json'
  if (!existsSync(new URL(notes, root))) return false
  const installed = readJson(notes).packages
  return Object.entries(readJson('package-lock.json').packages).every(
    ([path, { version, optional, devOptional }]) =>
      path === '' || optional || devOptional || installed[path]?.version === version,
  )
}

function npm(...words) {
  const options = { cwd: fileURLToPath(root), stdio: 'inherit' }
  const all = [...words, '--no-audit', '--no-fund']
  // Windows has no program called `npm`. npm tells its scripts where its own file is; started without npm, this needs
  // a shell to find it.
  const file = process.env.npm_execpath
  const { status } = file?.endsWith('npm-cli.js')
    ? spawnSync(process.execPath, [file, ...all], options)
    : spawnSync(`npm ${all.join(' ')}`, { ...options, shell: true })
  return status === 0
}

const node = process.versions.node
const needed = readJson('package.json').engines.node.replace('>=', '')
if (node.localeCompare(needed, 'en', { numeric: true }) < 0) {
  stop(`Node ${needed} or newer is needed, and this is ${node}: see https://nodejs.org.`)
}

if (!packagesAreThere()) {
  console.log('Installing the packages, which takes a few minutes the first time.')
  // By now the registry may have an optional package that the lock file doesn't know, or the other way round.
  if (!npm('ci')) {
    console.log('The lock file does not fit to the letter: installing what comes closest.')
    if (!npm('install', '--no-save')) stop('The packages could not be installed: npm says why above.')
  }
}

const { register } = await import('tsx/esm/api')
register()
// A plain Error without a cause is one of our own: its message says everything.
await import(`./${process.argv[2]}.ts`).catch(error =>
  stop(error.constructor === Error && !error.cause ? error.message : error),
)
