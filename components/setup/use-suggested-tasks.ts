import { useEffect, useEffectEvent } from 'react'
import { openPath } from '@/actions/open-path'
import { suggestedTasks } from '@/constants/setup-tasks'
import { queryClient } from '@/hooks/data/query-client'
import { setupNotesQuery, useSetupProgress } from '@/hooks/data/setup'
import { userQuery } from '@/hooks/data/user'
import { changeUser } from '@/services/account/account'
import { markSuggestedTaskComplete } from '@/services/account/setup-tasks'
import { logAnalyticsEvent, logAppError } from '@/services/backend/log'

const component = 'SuggestedSetup'
const platform = 'android'

export const countShown = (done: string[]) => suggestedTasks.filter(({ id }) => done.includes(id)).length

/** A task counts as done once she has opened it. After the last one her row notes that the setup is over. */
export function useSuggestedTasks(userId: string) {
  const done = useSetupProgress(userId).notes?.suggestedDone

  const finish = async (place: string, details: Record<string, string>) => {
    try {
      await changeUser(userId, { tutorial: true })
      queryClient.setQueryData(userQuery(userId).queryKey, user => user && { ...user, tutorial: true })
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

  const isDone = done !== undefined && countShown(done) === suggestedTasks.length
  const noteOnOpening = useEffectEvent(() => {
    const user = queryClient.getQueryData(userQuery(userId).queryKey)
    if (!user?.tutorial) void finish('loadCompletedTasks', { trigger: 'on_load' })
  })
  useEffect(() => {
    if (isDone) noteOnOpening()
  }, [isDone])

  const open = async ({ id, title, route }: (typeof suggestedTasks)[number]) => {
    await markSuggestedTaskComplete(id)
    const { suggestedDone } = await queryClient.fetchQuery(setupNotesQuery(userId))
    const count = countShown(suggestedDone)
    void logAnalyticsEvent('suggested_task_completed', {
      task_id: id,
      task_title: title,
      completed_task_ids: suggestedDone.join(','),
      user_id: userId,
      platform,
      progress_percentage: Math.round((count / suggestedTasks.length) * 100),
    })
    openPath(route)
  }

  return { done: done ?? [], open }
}
