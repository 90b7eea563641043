import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useForms } from '@/hooks/data/forms'
import { useLeave } from '@/hooks/use-leave'
import type { BookingForms } from '@/services/forms/forms'
import { LoadFailed } from '../ui/load-failed'
import { LoadingRows } from '../ui/loading-rows'
import { SheetScreen } from '../ui/sheet-screen'

type Props = { title: string; children(all: BookingForms): ReactElement }

/** The frame of the editors: nothing can be changed before the server has answered. */
export function FormsSheet({ title, children }: Props) {
  const leave = useLeave()
  const { all, isCurrent, error, refetch } = useForms()
  if (all && isCurrent) return children(all)
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', onPress: leave }}>
      <View style={styles.body}>
        {error ? <LoadFailed error={error} onRetry={refetch} /> : <LoadingRows />}
      </View>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.l } })
