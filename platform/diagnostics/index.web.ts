/*
 * Gathers entries in `waiting` and sends them off as one batch.
 */
import { settings } from '@/constants/settings'
import type { Diagnostics } from './types'

type Entry = { kind: string; name?: string; value?: unknown }

let waiting: Entry[] = []

/** Sends the sandbox what a phone would report. One request carries everything from one second. */
async function report(entry: Entry) {
  waiting.push(entry)
  // Only the entry that finds the list empty starts the timer. With entries after 0, 300 and 900
  // ms, one request leaves after about 1,000 ms and carries three.
  if (waiting.length > 1) return
  setTimeout(() => {
    const entries = JSON.stringify(waiting)
    // Without this, the next entry would find the list filled and start no timer.
    waiting = []
    navigator.sendBeacon(`${settings.sandboxUrl}/sim/firebase/log`, entries)
  }, 1_000)
}

export const diagnostics: Diagnostics = {
  start: async () => {},
  addBreadcrumb: line => void report({ kind: 'breadcrumb', value: line }),
  setAttribute: (name, value) => report({ kind: 'attribute', name, value }),
  recordError: error => void report({ kind: 'error', name: error.name, value: error.message }),
  logEvent: (name, value) => report({ kind: 'event', name, value }),
  logAppEvent: (name, value) => report({ kind: 'app-event', name, value }),
  setUser: value => report({ kind: 'user', value }),
}
