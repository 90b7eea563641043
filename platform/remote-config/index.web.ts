import { isRecord, parseJson } from '@/utils/records'
import { simulate } from '../simulation'
import type { RemoteConfig, RemoteValues } from './types'

const storageKey = 'remoteConfig'

let defaults: RemoteValues = {}
let fetched = readStored()

/** A browser may forbid all storage. The app then asks the server at each start. */
function readStored(): RemoteValues {
  try {
    const stored = parseJson(localStorage.getItem(storageKey))
    return isRecord(stored) ? (stored as RemoteValues) : {}
  } catch {
    return {}
  }
}

const valueOf = (key: string) => fetched[key] ?? defaults[key]

export const remoteConfig: RemoteConfig = {
  async setDefaults(values) {
    defaults = values
  },
  async refresh() {
    fetched = (await simulate('firebase/config', undefined, 'GET')) as RemoteValues
    try {
      localStorage.setItem(storageKey, JSON.stringify(fetched))
    } catch {}
  },
  hasStored: () => Object.keys(fetched).length > 0,
  getString: key => String(valueOf(key) ?? ''),
  getBoolean: key => valueOf(key) === true || valueOf(key) === 'true',
}
