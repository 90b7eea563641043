import { router, useIsFocused, useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useRef } from 'react'
import { setupTasks } from '@/constants/setup-tasks'
import { queryClient } from '@/hooks/data/query-client'
import { setupNotesQuery, setupProgressQuery } from '@/hooks/data/setup'
import { useLeave } from '@/hooks/use-leave'
import { logAnalyticsEvent } from '@/services/backend/log'

/**
 * Checks her progress each time the guide comes into view. Once everything is done, it moves on to the suggested tasks.
 */
export function useSetupCheck(userId: string): void {
  const isFocused = useIsFocused()
  const navigation = useNavigation()
  const leave = useEffectEvent(useLeave('/main/dashboard'))
  /** The screen that lies above the guide, or did until just now. */
  const above = useRef<string>(undefined)
  useEffect(() => {
    if (!isFocused) {
      above.current = navigation.getState()?.routes.at(-1)?.name
      return
    }
    // After a reload, the guide lies beneath the suggested tasks. Moving on again would undo her press on "Back".
    const known = queryClient.getQueryData(setupProgressQuery(userId).queryKey)
    if (above.current === 'suggested' && known?.length === setupTasks.length) {
      leave()
      return
    }
    let isInView = true
    const check = async () => {
      void queryClient.invalidateQueries(setupNotesQuery(userId))
      const done = await queryClient.fetchQuery({ ...setupProgressQuery(userId), staleTime: 0 })
      void logAnalyticsEvent('setup_progress', {
        user_id: userId,
        completed_tasks: done.length,
        total_tasks: setupTasks.length,
        progress_percentage: Math.round((done.length / setupTasks.length) * 100),
        platform: 'android',
        completed_task_ids: done.join(','),
      })
      if (done.length === setupTasks.length && isInView) router.replace('/main/dashboard/setup/suggested')
    }
    // The service logs the failure, and the screen keeps showing the last answer.
    check().catch(() => {})
    return () => {
      isInView = false
    }
  }, [userId, isFocused, navigation])
}
