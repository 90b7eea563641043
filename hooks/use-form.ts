import { randomUUID } from 'expo-crypto'
import { useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { showToast } from '@/actions/toast'
import { showAlert } from '@/platform/alert'
import type { Outcome } from '@/utils/outcome'
import { changedFields, type UnknownRecord } from '@/utils/records'
import { queryClient } from './data/query-client'
import { useUserId } from './data/user'
import { useLeave } from './use-leave'

/** Unsaved input. A new entry is saved with `key`, so that another try finds what the first one added. */
type Draft<Values> = {
  id: string
  key: string
  typed: Partial<Values>
  /** What these fields contained when she started to change them. */
  before: Partial<Values>
  isSaving: boolean
  /** For new entries: all fields at the last try, if one with this key may have added the entry. */
  tried?: Values
  /** Whether any try may have added an entry, also one with an earlier key. */
  mayBeSaved: boolean
}

const emptyDraft = () => ({
  id: randomUUID(),
  key: randomUUID(),
  typed: {},
  before: {},
  isSaving: false,
  mayBeSaved: false,
})

/** Her drafts of one form, the latest at the end. They last until she signs out or closes the app. */
function draftsOf<Values>(userId: string, name: string) {
  const queryKey = ['draft', userId, name]
  const all = () => queryClient.getQueryData<Draft<Values>[]>(queryKey) ?? []
  const set = (drafts: Draft<Values>[]) => queryClient.setQueryData(queryKey, drafts)
  const without = (id: string) => all().filter(draft => draft.id !== id)
  return {
    find: (id: string) => all().find(draft => draft.id === id),
    /** Finds the latest draft, except those that are being saved or were saved although the answer was lost. */
    findWaiting: (isSaved: (draft: Draft<Values>) => boolean) =>
      all().findLast(draft => !draft.isSaving && !isSaved(draft)),
    keep: (draft: Draft<Values>) => set([...without(draft.id), draft]),
    note: (id: string, changes: Partial<Draft<Values>>) =>
      set(all().map(draft => (draft.id === id ? { ...draft, ...changes } : draft))),
    drop: (id: string) => set(without(id)),
    dropWithOlder(id: string) {
      const place = all().findIndex(draft => draft.id === id)
      set(all().filter((draft, at) => at > place || (at < place && draft.isSaving)))
    },
  }
}

/** Asks whether what she typed now corrects the entry that her last try may have added. */
const isSameEntry = () =>
  new Promise<boolean>(resolve =>
    showAlert('Same entry?', 'Your last try may have been saved. Change that entry, or add another one?', [
      { text: 'Change it', onPress: () => resolve(true) },
      { text: 'Add another', onPress: () => resolve(false) },
    ]),
  )

type Options<Values> = {
  /** Closes a form that has no address of its own. */
  close?(): void
  /** Called after saving, instead of closing the form. */
  onSaved?(): void
  /** For new entries: whether the one with this key exists, because it was saved although the answer was lost. */
  isSaved?(draftKey: string, typed: Partial<Values>): boolean
  /** For edits: whether the entry already has these changes, because they were saved although the answer was lost. */
  isStored?(typed: UnknownRecord, before: UnknownRecord): boolean
  /**
   * For a sheet without "Cancel": closing it discards what she typed, unless that is being saved. A notification that
   * leads her away discards nothing.
   */
  startsAfresh?: boolean
  /** For a form that is only part of a screen: brings back what she typed before without telling her. */
  resumesSilently?: boolean
}

/**
 * Holds the fields of a sheet. What she types is kept until she saves it or presses "Cancel", so a sheet that was
 * closed by mistake or failed to save opens with it again. `name` identifies the form and the entry it is about. Fields
 * that she hasn't touched follow `initial`.
 */
export function useForm<Values extends object>(
  name: string,
  initial: Values,
  options: Options<NoInfer<Values>> = {},
) {
  const navigation = useNavigation()
  const leave = useLeave()
  /** If another screen covers the sheet now, it closes when she returns. Otherwise she would find it empty. */
  const leaveOnceHere = () => {
    if (leave()) return
    const stop = navigation.addListener('focus', () => {
      stop()
      leave()
    })
  }
  const {
    close = leave,
    onSaved = options.close ?? leaveOnceHere,
    isSaved,
    isStored,
    startsAfresh = false,
    resumesSilently = false,
  } = options
  const drafts = draftsOf<Values>(useUserId(), name)
  const [draft, setDraft] = useState<Draft<Values>>(
    () =>
      drafts.findWaiting(
        ({ key, typed, before }) => isSaved?.(key, typed) || isStored?.(typed, before) || false,
      ) ?? emptyDraft(),
  )
  const values = { ...initial, ...draft.typed }
  const changes = changedFields(values, initial)
  const [isResumed] = useState(Object.keys(changes).length > 0)
  useEffect(() => {
    if (isResumed && !resumesSilently) showToast('Here is where you left off.')
  }, [isResumed, resumesSilently])

  /** The latest draft. `draft` is out of date when several changes come before the next render. */
  const current = () => drafts.find(draft.id) ?? draft

  const isOpen = useRef(false)
  const isClosedByLink = useRef(false)
  useEffect(
    () =>
      navigation.addListener('beforeRemove', ({ data }) => {
        isClosedByLink.current = data.action.type === 'POP_TO'
      }),
    [navigation],
  )
  const forget = useEffectEvent(() => {
    if (startsAfresh && !isClosedByLink.current && !current().isSaving) drafts.drop(draft.id)
  })
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
      forget()
    }
  }, [])

  const note = (changes: Partial<Draft<Values>>) => {
    drafts.note(draft.id, changes)
    setDraft({ ...current(), ...changes })
  }

  return {
    values,
    /** The fields that differ from their initial values. An edit saves only these. */
    changes,
    /** What she started from. Lists need this, because another phone may change them too: see `listChangesToSave`. */
    before: { ...initial, ...draft.before },
    isSaving: draft.isSaving,
    isResumed,
    /** Whether a new entry may have been added although she got no answer. */
    mayBeSaved: draft.mayBeSaved,
    draftKey: draft.key,
    /** Does nothing while the form is being saved: the change would look saved but wouldn't be. */
    change(part: Partial<Values>) {
      const now = current()
      if (now.isSaving) return
      const touched = Object.keys(part) as (keyof Values)[]
      const held = Object.fromEntries(touched.map(field => [field, initial[field]])) as Partial<Values>
      const next = { ...now, typed: { ...now.typed, ...part }, before: { ...held, ...now.before } }
      drafts.keep(next)
      setDraft(next)
    },
    /**
     * Saves the form, and then closes the sheet if it is still open. If the answer to the last try was lost and she has
     * changed a new entry since, this first asks whether it is another one, which then gets a key of its own.
     */
    async submit(save: (draftKey: string) => Promise<Outcome>): Promise<void> {
      const { isSaving, typed, tried } = current()
      if (isSaving) return
      if (!drafts.find(draft.id)) drafts.keep(draft)
      note({ isSaving: true })
      const trying = { ...initial, ...typed }
      if (tried && Object.keys(changedFields(trying, tried)).length > 0) {
        note((await isSameEntry()) ? { tried: trying } : { key: randomUUID(), tried: undefined })
      }
      let outcome: Outcome = 'failed'
      try {
        outcome = await save(current().key)
      } finally {
        if (outcome !== 'saved') note({ isSaving: false })
      }
      if (outcome === 'unclear' && isSaved) note({ typed: trying, tried: trying, mayBeSaved: true })
      if (outcome !== 'saved') return
      // Saving an edit makes older drafts of the same entry obsolete. Drafts of new entries don't affect each other.
      if (isSaved) drafts.drop(draft.id)
      else drafts.dropWithOlder(draft.id)
      setDraft(emptyDraft())
      if (isOpen.current) onSaved()
    },
    cancel() {
      // A draft that is being saved is still needed if that fails.
      if (!current().isSaving) drafts.drop(draft.id)
      close()
    },
  }
}
