/*
 * Keeps track of which suggested tasks she has opened and notes the end of the tutorial after the
 * last. Both the first read of the notes and each press lead to `finish`, which does nothing while
 * a task is still open.
 */
import { useEffect, useEffectEvent } from 'react'
import { openPath } from '@/actions/open-path'
import { suggestedTasks } from '@/constants/setup-tasks'
import { noteSuggestionTried, useSetupProgress } from '@/hooks/data/setup'
import { endTutorial } from '@/hooks/data/user'
import { logAnalyticsEvent, logAppError } from '@/services/backend/log'

const component = 'SuggestedSetup'
const platform = 'android'

/**
 * Counts listed tasks, not stored ids: three listed ids and one unknown id make 3.
 */
const countShown = (done: string[]) => suggestedTasks.filter(({ id }) => done.includes(id)).length

/** A task counts as done once she has opened it. After the last one, the setup is noted as finished. */
export function useSuggestedTasks(userId: string) {
  const done = useSetupProgress(userId).notes?.suggestedDone

  /** Notes that the setup is finished, if it is. She can go on even when that fails. */
  const finish = async (done: string[], place: string, details: Record<string, string>) => {
    if (countShown(done) < suggestedTasks.length) return
    try {
      // Comes before the event, so a failure skips the event and is logged instead.
      await endTutorial(userId)
      void logAnalyticsEvent('tutorial_completed', {
        platform,
        userId,
        source: 'suggested_setup',
        ...details,
      })
    } catch (error) {
      void logAppError(error, place, component, userId, { operation: 'update_tutorial_status' })
    }
  }

  const isRead = done !== undefined
  const finishOnOpening = useEffectEvent(() =>
    finish(done ?? [], 'loadCompletedTasks', { trigger: 'on_load' }),
  )
  // Runs when the notes first arrive, not on later changes, which `open` handles. This also
  // retries a finish that failed earlier.
  useEffect(() => {
    if (isRead) void finishOnOpening()
  }, [isRead])

  const open = async ({ id, title, route }: (typeof suggestedTasks)[number]) => {
    // The returned list is used from here on, because `done` still dates from the last render.
    const { suggestedDone } = await noteSuggestionTried(userId, id)
    const completed_task_ids = suggestedDone.join(',')
    void logAnalyticsEvent('suggested_task_completed', {
      task_id: id,
      task_title: title,
      completed_task_ids,
      user_id: userId,
      platform,
      progress_percentage: Math.round((countShown(suggestedDone) / suggestedTasks.length) * 100),
    })
    void finish(suggestedDone, 'handleTaskPress', {
      trigger: 'task_completion',
      completed_task: id,
      completed_task_ids,
    })
    openPath(route)
  }

  return { done: done ?? [], open }
}
