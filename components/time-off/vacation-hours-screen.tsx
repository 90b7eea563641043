/*
 * Decides from the route's parameter whether she gets an empty form or one for a stored block. A
 * usable id leads to a query, and its result picks what is shown: the form once there is a block,
 * otherwise a sheet that says it is loading, missing or couldn't be loaded.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useUserId } from '@/hooks/data/user'
import { vacationBlockQuery } from '@/hooks/data/vacation-hours'
import { useLeave } from '@/hooks/use-leave'
import { useTimeZone } from '@/hooks/use-time-zone'
import { isRecord, parseJson } from '@/utils/records'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { EditBlock } from './edit-block'
import { NewBlock } from './new-block'

/** Blocks out time, or changes the block whose id is in `editingVacation`. */
export function VacationHoursScreen() {
  const { editingVacation } = useLocalSearchParams<{ editingVacation?: string }>()
  const given = parseJson(editingVacation)
  // The parameter may hold a record with an id or the bare id: {"id":12} and 12 both give 12.
  // Anything else that isn't a number becomes NaN.
  const blockId = Number(isRecord(given) ? given.id : given)
  // NaN fails this comparison just as 0 does, so a missing or unreadable id opens the form for a
  // new block.
  return blockId > 0 ? <StoredBlock blockId={blockId} /> : <NewBlock />
}

function StoredBlock({ blockId }: { blockId: number }) {
  const leave = useLeave()
  const timeZone = useTimeZone()
  const {
    data: block,
    isPlaceholderData,
    error,
    refetch,
  } = useQuery(vacationBlockQuery(useUserId(), blockId))
  // A new time zone gives the block other times.
  if (block) return <EditBlock key={timeZone} block={block} isLoaded={!isPlaceholderData} />
  // Reached only without a block. Null means that the query answered and found nothing, so it is
  // checked before the error; undefined without an error is still loading.
  return (
    <SheetScreen title="Edit Blocked Time" leave={{ label: 'Cancel', onPress: leave }}>
      <View style={styles.body}>
        {block === null ? (
          <EmptyState icon="slash" title="This blocked time is no longer there" />
        ) : error ? (
          <LoadFailed error={error} onRetry={refetch} />
        ) : (
          <LoadingRows />
        )}
      </View>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.l } })
