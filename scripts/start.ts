import { dataFolder } from '../sandbox/data-folder'
import { demonstrationEmail } from '../sandbox/seeds/studio'
import { startSandbox } from '../sandbox/server'
import { port, requireFreePort } from './port'
import { buildWeb, webRoot } from './web-build'

await requireFreePort(port)
if (!process.env.WEB_IS_BUILT) buildWeb()
const sandbox = await startSandbox({ port, folder: dataFolder, seed: 'studio', webRoot })
console.log(`Ready ${sandbox.url}`)
console.log(`Demonstration account: ${demonstrationEmail}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void sandbox.stop().then(() => process.exit()))
}
