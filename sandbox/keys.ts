import { randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

export type Keys = {
  /** Sent by the app with every request to the data service. */
  publishableKey: string
  /** For the server itself: reads and writes every row. */
  secretKey: string
  /** Signs the tokens that the data service accepts. */
  dataTokenSecret: string
  /** Signs the tokens that the maker's API accepts. With two secrets, neither kind of token opens the other service. */
  apiTokenSecret: string
}

/** The keys of a data folder, created when it is first used. */
export function loadKeys(folder: string): Keys {
  const file = join(folder, 'keys.json')
  if (existsSync(file)) return JSON.parse(readFileSync(file, 'utf8')) as Keys
  const random = () => randomBytes(24).toString('hex')
  const keys: Keys = {
    publishableKey: `sb_publishable_${random()}`,
    secretKey: `sb_secret_${random()}`,
    dataTokenSecret: random(),
    apiTokenSecret: random(),
  }
  writeFileSync(file, JSON.stringify(keys, null, 2), { mode: 0o600 })
  return keys
}
