import { spawn } from 'node:child_process'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { dataFolder } from '../sandbox/data-folder'
import { startSandbox } from '../sandbox/server'
import { port, requireFreePort } from './port'
import { welcome } from './welcome'

// With hot reload, the app comes from Expo's own server and calls the sandbox on the next port. That port is fixed,
// because it is built into the app: a new one at each start would mean compiling everything again.
const sandboxPort = port + 1
await requireFreePort(port)
await requireFreePort(sandboxPort)
const appOrigin = `http://localhost:${port}`
const sandbox = await startSandbox({ port: sandboxPort, folder: dataFolder, seed: 'studio', appOrigin })

// Doesn't use npx, which would leave Expo running when it is stopped itself.
const program = join(import.meta.dirname, '../node_modules/.bin/expo')
const expo = spawn(program, ['start', '--localhost', '--port', String(port)], {
  stdio: 'inherit',
  env: { ...process.env, SANDBOX_URL: sandbox.url },
})
expo.once('exit', code => void sandbox.stop().then(() => process.exit(code ?? 0)))
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => expo.kill(signal))

while (!(await fetch(appOrigin).catch(() => null))?.ok) await sleep(300)
welcome(appOrigin, sandbox.url)
