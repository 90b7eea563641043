/*
 * Lines up list rows and the placeholders for loading, empty, failed and outdated content, with
 * sample texts. Nothing here loads data: presses show a toast or do nothing, and both retries only
 * wait.
 */
import { showToast } from '@/actions/toast'
import { ListRow } from '../ui/lists/list-row'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { LoadingRows } from '../ui/states/loading-rows'
import { Outdated } from '../ui/states/outdated'

/**
 * Plays the part of a reload. It resolves after 1,000 ms without a value and never rejects, so a
 * retry can be watched while it runs, and the notice is still there afterwards.
 */
const aSecond = () => new Promise(resolve => setTimeout(resolve, 1_000))

export function StateParts() {
  return (
    <>
      <ListRow
        title="Business hours"
        value="Mon to Fri"
        left="clock"
        onPress={() => showToast('Opens the hours')}
      />
      <ListRow
        title="A client with a rather long name that needs two lines"
        subtitle="Last visit in March"
        left="user"
        value="$45"
        onPress={() => {}}
      />
      <LoadingRows count={3} />
      <LoadingRows count={2} hasPicture bars={4} end="circle" />
      <LoadingRows count={2} bars={3} end="amount" isCard />
      <Loading text="Loading memberships…" />
      <EmptyState
        icon="calendar"
        title="No appointments yet"
        text="Share your page and let clients book, or add one yourself."
        action={{ label: 'Add appointment', onPress: () => showToast('Opens the form') }}
      />
      <LoadFailed onRetry={aSecond} />
      <Outdated text="This is the last saved copy of your menu." onRetry={aSecond} />
    </>
  )
}
