import { randomUUID } from 'expo-crypto'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { showToast } from '@/actions/toast'
import type { Outcome } from '@/utils/outcome'
import { changedFields, type UnknownRecord } from '@/utils/records'
import { queryClient } from './data/query-client'
import { useUserId } from './data/user'
import { useLeave } from './use-leave'

/** A new entry is saved with the key: another try finds by it what the first has made. */
type Draft<Values> = {
  key: string
  typed: Partial<Values>
  /** What these fields held when she began to change them. */
  before: Partial<Values>
  isSaving: boolean
}

const emptyDraft = () => ({ key: randomUUID(), typed: {}, before: {}, isSaving: false })

/** The drafts of one form, the last one typed at the end. They last as long as the app runs and she is signed in. */
function draftsOf<Values>(userId: string, name: string) {
  const queryKey = ['draft', userId, name]
  const all = () => queryClient.getQueryData<Draft<Values>[]>(queryKey) ?? []
  const set = (drafts: Draft<Values>[]) => queryClient.setQueryData(queryKey, drafts)
  const without = (key: string) => all().filter(draft => draft.key !== key)
  return {
    find: (key: string) => all().find(draft => draft.key === key),
    /** What is just being saved, or was saved without an answer, isn't offered again. */
    findWaiting: (isSaved: (draft: Draft<Values>) => boolean) =>
      all().findLast(draft => !draft.isSaving && !isSaved(draft)),
    keep: (draft: Draft<Values>) => set([...without(draft.key), draft]),
    note: (key: string, isSaving: boolean) =>
      set(all().map(draft => (draft.key === key ? { ...draft, isSaving } : draft))),
    drop: (key: string) => set(without(key)),
    dropWithOlder(key: string) {
      const place = all().findIndex(draft => draft.key === key)
      set(all().filter((draft, at) => at > place || (at < place && draft.isSaving)))
    },
  }
}

type Options = {
  /** Closes a form that is no route. */
  close?(): void
  /** In place of closing it. */
  onSaved?(): void
  /** For new entries: whether there is one with this key, which came through although its answer was lost. */
  isSaved?(draftKey: string): boolean
  /** For edits: whether all of it is in the entry by now, though the answer to its save was lost. */
  isStored?(typed: UnknownRecord, before: UnknownRecord): boolean
  /** For a sheet without "Cancel": every way out gives up what she typed, unless it is being saved. */
  startsAfresh?: boolean
  /** For fields that are only a part of their screen: what she typed before stands there without a word. */
  resumesSilently?: boolean
}

/**
 * The fields of a sheet. What she types is kept until it is saved or given up with "Cancel": a sheet that was closed by
 * mistake, or before a save failed, opens with it again. `name` tells the form and what it is about. What she hasn't
 * touched follows `initial`.
 */
export function useForm<Values extends object>(name: string, initial: Values, options: Options = {}) {
  const leave = useLeave()
  const {
    close = leave,
    onSaved = close,
    isSaved,
    isStored,
    startsAfresh = false,
    resumesSilently = false,
  } = options
  const drafts = draftsOf<Values>(useUserId(), name)
  const [draft, setDraft] = useState<Draft<Values>>(
    () =>
      drafts.findWaiting(({ key, typed, before }) => isSaved?.(key) || isStored?.(typed, before) || false) ??
      emptyDraft(),
  )
  const values = { ...initial, ...draft.typed }
  const changes = changedFields(values, initial)
  const [isResumed] = useState(Object.keys(changes).length > 0)
  useEffect(() => {
    if (isResumed && !resumesSilently) showToast('Here is where you left off.')
  }, [isResumed, resumesSilently])

  /** Several changes may come before the next drawing. */
  const current = () => drafts.find(draft.key) ?? draft

  const isOpen = useRef(false)
  const forget = useEffectEvent(() => {
    if (startsAfresh && !current().isSaving) drafts.drop(draft.key)
  })
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
      forget()
    }
  }, [])

  const noteSaving = (isSaving: boolean) => {
    drafts.note(draft.key, isSaving)
    setDraft({ ...current(), isSaving })
  }

  return {
    values,
    /** What differs from the initial values: an edit saves no more than that. */
    changes,
    /** For lists, which others may change as well: see `changesOf`. */
    before: { ...initial, ...draft.before },
    isSaving: draft.isSaving,
    isResumed,
    draftKey: draft.key,
    /** While it is being saved the fields rest, so that nothing seems to be saved that isn't. */
    change(part: Partial<Values>) {
      const now = current()
      if (now.isSaving) return
      const touched = Object.keys(part) as (keyof Values)[]
      const held = Object.fromEntries(touched.map(field => [field, initial[field]])) as Partial<Values>
      const next = { ...now, typed: { ...now.typed, ...part }, before: { ...held, ...now.before } }
      drafts.keep(next)
      setDraft(next)
    },
    /** What she has typed is for another entry now, which leaves alone what an earlier try may have made. */
    beginAnother() {
      const now = current()
      const next = { ...now, key: randomUUID() }
      drafts.drop(now.key)
      drafts.keep(next)
      setDraft(next)
    },
    /** Only what is saved closes the sheet, and only this one: she may have opened another meanwhile. */
    async submit(save: (draftKey: string) => Promise<Outcome>): Promise<void> {
      if (current().isSaving) return
      if (!drafts.find(draft.key)) drafts.keep(draft)
      noteSaving(true)
      let outcome: Outcome = 'failed'
      try {
        outcome = await save(draft.key)
      } finally {
        if (outcome === 'failed') noteSaving(false)
      }
      if (outcome === 'failed') return
      // An older draft of the same entry is overtaken, one of another new entry isn't.
      if (isSaved) drafts.drop(draft.key)
      else drafts.dropWithOlder(draft.key)
      setDraft(emptyDraft())
      if (isOpen.current) onSaved()
    },
    cancel() {
      // What is just being saved stays until it is.
      if (!current().isSaving) drafts.drop(draft.key)
      close()
    },
  }
}
