import { createHash } from 'node:crypto'
import { getConfig } from 'expo/config/index.js'
import { getDefaultConfig } from 'expo/metro-config.js'

const root = import.meta.dirname

// The settings are built into the code. Without this, Metro's cache would keep those of an earlier build.
const settings = createHash('sha256')
  .update(JSON.stringify(getConfig(root).exp))
  .digest('hex')

const config = getDefaultConfig(root)

// Runs a module only when something in it is first used, so that the start skips what only later screens need.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
})

export default { ...config, cacheVersion: settings }
