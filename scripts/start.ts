/*
 * Serves the app and the sandbox from one address until a signal stops it.
 */
import { dataFolder } from '../sandbox/data-folder'
import { startSandbox } from '../sandbox/server'
import { port, requireFreePort } from './port'
import { buildWeb, webRoot } from './web-build'
import { welcome } from './welcome'

await requireFreePort(port)
/**
 * Any non-empty WEB_IS_BUILT skips the build, even "0".
 */
const buildApp = process.env.WEB_IS_BUILT ? undefined : buildWeb
const sandbox = await startSandbox({ port, folder: dataFolder, seed: 'studio', webRoot, buildApp })
welcome(sandbox.url, sandbox.url)

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void sandbox.stop().then(() => process.exit()))
}
