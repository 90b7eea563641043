import { readEntry, writeEntry } from './device-store'

/** The phone remembers what the server answered last, so that a screen has something to show until it answers again. */
export type LastAnswer<Answer, Kept = Answer> = {
  keep(answer: Answer): Promise<unknown>
  /** Returns undefined when the phone remembers nothing usable. */
  recall(): Promise<Kept | undefined>
}

/**
 * Remembers an answer under a key of the device store. An older version of the app may have written there, so `check`
 * decides whether the value is usable. `pack` is for answers that are stored in another form.
 */
export const keptUnder = <Answer, Kept = Answer>(
  key: string,
  check: (stored: unknown) => Kept | undefined,
  pack: (answer: Answer) => unknown = answer => answer,
): LastAnswer<Answer, Kept> => ({
  keep: answer => writeEntry(key, pack(answer)),
  recall: async () => check(await readEntry(key)),
})
