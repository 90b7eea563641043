import { createHash } from 'node:crypto'
import { getConfig } from 'expo/config/index.js'
import { getDefaultConfig } from 'expo/metro-config.js'

const root = import.meta.dirname

// The settings are built into the code, and Metro's cache would go on with those of an earlier build.
const settings = createHash('sha256')
  .update(JSON.stringify(getConfig(root).exp))
  .digest('hex')

const config = getDefaultConfig(root)

// A module runs when something of it is first used. Otherwise the start would run much that only later screens need.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
})

export default { ...config, cacheVersion: settings }
