import { dataFolder } from '../sandbox/data-folder'
import { startSandbox } from '../sandbox/server'
import { port, requireFreePort } from './port'
import { buildWeb, webRoot } from './web-build'
import { welcome } from './welcome'

await requireFreePort(port)
if (!process.env.WEB_IS_BUILT) await buildWeb()
const sandbox = await startSandbox({ port, folder: dataFolder, seed: 'studio', webRoot })
welcome(sandbox.url, sandbox.url)

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void sandbox.stop().then(() => process.exit()))
}
