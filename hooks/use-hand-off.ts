import { router, useIsFocused, useLocalSearchParams } from 'expo-router'
import { useEffect, useEffectEvent, useState } from 'react'
import { dropEntries, readEntry, writeEntry } from '@/services/backend/device-store'

/** Tells from a stored entry what was chosen; undefined when it holds no choice. */
type Read<Choice> = (stored: unknown) => Choice | undefined

export const oneId: Read<number | null> = stored =>
  stored === null || typeof stored === 'number' ? stored : undefined

export const textIds: Read<string[]> = stored =>
  Array.isArray(stored) ? stored.filter(id => typeof id === 'string') : undefined

export const numberIds: Read<number[]> = stored =>
  Array.isArray(stored) ? [...new Set(stored)].filter(id => typeof id === 'number') : undefined

/** Takes the choice from the phone's store each time that the screen comes into view. */
function useStoredChoice<Choice>(key: string, read: Read<Choice>, onChoice: (choice: Choice) => void) {
  const isFocused = useIsFocused()
  const take = useEffectEvent((stored: unknown) => {
    const choice = read(stored)
    if (choice !== undefined) onChoice(choice)
  })
  useEffect(() => {
    if (!isFocused) return
    let isWanted = true
    void readEntry(key).then(stored => isWanted && take(stored))
    return () => {
      isWanted = false
    }
  }, [isFocused, key])
}

/** The setup guide has a stack with the same forms and pickers. */
type Picker = './package-service-picker' | './service-addons-picker' | './menu-section-picker'

/** Opens a picker with what is chosen so far. Both sides know the key under which the phone keeps the choice meanwhile. */
export async function openPicker(pathname: Picker, selectionKey: string, choice: unknown): Promise<void> {
  await writeEntry(selectionKey, choice)
  router.push({ pathname, params: { selectionKey } })
}

/**
 * The side of a form whose choice is made on a picker. Some forms begin with what was chosen when she left the last one;
 * they drop the entry once it is used.
 */
export function useHandOff<Choice>(
  key: string,
  read: Read<Choice>,
  choice: Choice,
  onChoice: (choice: Choice) => void,
  { outlivesForm = false } = {},
) {
  useStoredChoice(key, read, chosen => {
    if (JSON.stringify(chosen) !== JSON.stringify(choice)) onChoice(chosen)
    if (!outlivesForm) void dropEntries([key])
  })
  useEffect(() => {
    if (!outlivesForm) return () => void dropEntries([key])
  }, [key, outlivesForm])
}

/**
 * The side of the picker, with the key for a form that names none. Nothing is handed back before `save`, which also
 * leaves it.
 */
export function usePickedChoice<Choice>(defaultKey: string, read: Read<Choice>, none: Choice) {
  const { selectionKey } = useLocalSearchParams<{ selectionKey?: string | string[] }>()
  const key = typeof selectionKey === 'string' && selectionKey ? selectionKey : defaultKey
  const [choice, setChoice] = useState(none)
  useStoredChoice(key, read, setChoice)
  const save = async () => {
    await writeEntry(key, choice)
    router.back()
  }
  return { choice, setChoice, save }
}
