import { router, useNavigation } from 'expo-router'
import { openPath } from '@/actions/open-path'
import { type SetupTaskId, setupTasks } from '@/constants/setup-tasks'

const guide = '/main/dashboard/setup'

/** Each step replaces the last one, so that the header's back button leaves the setup at once. */
export function useSetupStepNavigation(taskId: SetupTaskId) {
  const { isFocused } = useNavigation()
  const place = setupTasks.findIndex(({ id }) => id === taskId)
  const prevRoute = setupTasks[place - 1]?.route
  const nextRoute = setupTasks[place + 1]?.route
  const go = (path?: string) => {
    // She may have left while the step was being saved.
    if (!isFocused()) return
    if (path) openPath(path, { replace: true })
    else router.dismissTo(guide)
  }
  return { prevRoute, nextRoute, goBack: () => go(prevRoute), goNext: () => go(nextRoute) }
}
