/*
 * Shows a sheet with its title and a Cancel button while a form can't be drawn yet. Placeholder
 * rows stand in until `error` is set, and then the failure with its retry button replaces them.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { LoadFailed } from '../states/load-failed'
import { LoadingRows } from '../states/loading-rows'
import { SheetScreen } from './sheet-screen'

type Props = { title: string; error: unknown; onRetry(): unknown }

/** Takes the place of a form until its data has loaded. */
export function UnreadSheet({ title, error, onRetry }: Props) {
  const leave = useLeave()
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', onPress: leave }}>
      <View style={styles.body}>
        {error ? <LoadFailed error={error} onRetry={onRetry} /> : <LoadingRows />}
      </View>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.l } })
