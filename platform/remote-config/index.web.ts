import { simulate } from '../simulation'
import type { RemoteConfig, RemoteValues } from './types'

const storageKey = 'remoteConfig'

let defaults: RemoteValues = {}
let fetched: RemoteValues = JSON.parse(globalThis.localStorage?.getItem(storageKey) ?? '{}')

const valueOf = (key: string) => fetched[key] ?? defaults[key]

export const remoteConfig: RemoteConfig = {
  async setDefaults(values) {
    defaults = values
  },
  async refresh() {
    fetched = (await simulate('firebase/config', undefined, 'GET')) as RemoteValues
    localStorage.setItem(storageKey, JSON.stringify(fetched))
  },
  getString: key => String(valueOf(key) ?? ''),
  getBoolean: key => valueOf(key) === true || valueOf(key) === 'true',
}
