import { useEffect, useState, useSyncExternalStore } from 'react'
import { registerFont } from '@/platform/fonts'
import type { FontFile } from '@/platform/fonts/types'
import { logAppError } from '@/services/backend/log'
import { getFontsForPairing } from '@/utils/page/font-pairings'
import { createStore } from '@/utils/store'
import { fontFiles } from './font-files'

/** How long the page waits for its typefaces before it shows in the phone's own. */
const patienceMs = 3_000

const files: Partial<Record<string, () => FontFile>> = fontFiles

/**
 * Typefaces that texts can name: that of every phone, and what has been loaded. The phone's usual one isn't among them,
 * since Android knows it by no name: a text that says "System" would be neither medium nor semi-bold there.
 */
const loadedFamilies = createStore<ReadonlySet<string>>(new Set(['serif']))

/** What has been asked for. A refused file is taken out again, so that the next text or choice asks once more. */
const loads = new Map<string, Promise<boolean>>()

function loadFont(family: string): Promise<boolean> {
  const file = files[family]
  if (!file) return Promise.resolve(true)
  const load = loads.get(family) ?? fetchFont(family, file)
  loads.set(family, load)
  return load
}

async function fetchFont(family: string, file: () => FontFile): Promise<boolean> {
  try {
    await registerFont(family, file())
    loadedFamilies.set(new Set([...loadedFamilies.get(), family]))
    return true
  } catch (error) {
    loads.delete(family)
    void logAppError(error, 'fetchFont', 'PageLook', null, { family })
    return false
  }
}

/** Loads those of the typefaces that aren't there yet. False if a file was refused. */
export async function loadFonts(families: readonly string[]): Promise<boolean> {
  const results = await Promise.all(families.map(loadFont))
  return results.every(Boolean)
}

export const loadFontsForPairing = (pairingId: string) => loadFonts(getFontsForPairing(pairingId))

/** Loads a typeface, and gives its name once it can be drawn. Without a name, a text has the phone's usual one. */
export function useFont(family: string): string | undefined {
  const loaded = useSyncExternalStore(loadedFamilies.subscribe, loadedFamilies.get)
  useEffect(() => void loadFont(family), [family])
  return loaded.has(family) ? family : undefined
}

/**
 * Loads a pair of fonts. `fontsLoaded` says that the page can be shown: its typefaces are there, or have taken too long.
 * It stays true when she chooses another pair, so that the page doesn't disappear meanwhile.
 */
export function useFontPairing(pairingId = 'default'): { fontsLoaded: boolean } {
  const [fontsLoaded, setLoaded] = useState(() =>
    getFontsForPairing(pairingId).every(family => loadedFamilies.get().has(family)),
  )
  useEffect(() => {
    let isCurrent = true
    const show = () => isCurrent && setLoaded(true)
    const patience = setTimeout(show, patienceMs)
    void loadFontsForPairing(pairingId).then(show)
    return () => {
      isCurrent = false
      clearTimeout(patience)
    }
  }, [pairingId])
  return { fontsLoaded }
}
