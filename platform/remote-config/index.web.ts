import { isRecord, parseJson } from '@/utils/records'
import { simulate } from '../simulation'
import type { RemoteConfig, RemoteValues } from './types'

const storageKey = 'remoteConfig'

let defaults: RemoteValues = {}
let fetched = readStored()

function readStored(): RemoteValues {
  const stored = parseJson(globalThis.localStorage?.getItem(storageKey))
  return isRecord(stored) ? (stored as RemoteValues) : {}
}

const valueOf = (key: string) => fetched[key] ?? defaults[key]

export const remoteConfig: RemoteConfig = {
  async setDefaults(values) {
    defaults = values
  },
  async refresh() {
    fetched = (await simulate('firebase/config', undefined, 'GET')) as RemoteValues
    localStorage.setItem(storageKey, JSON.stringify(fetched))
  },
  hasStored: () => Object.keys(fetched).length > 0,
  getString: key => String(valueOf(key) ?? ''),
  getBoolean: key => valueOf(key) === true || valueOf(key) === 'true',
}
