import { createHash } from 'node:crypto'
import { getConfig } from 'expo/config/index.js'
import { getDefaultConfig } from 'expo/metro-config.js'

const root = import.meta.dirname

// The settings are built into the code, and Metro's cache would go on with those of an earlier build.
const settings = createHash('sha256')
  .update(JSON.stringify(getConfig(root).exp))
  .digest('hex')

export default { ...getDefaultConfig(root), cacheVersion: settings }
