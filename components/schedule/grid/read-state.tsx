import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { Colors } from '@/constants/colors'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import type { DaysRead } from './use-days'

type Props = {
  header: ReactNode
  /** What is known of the page that she sees. */
  read: DaysRead
  /** The pages, with whatever of them has been read. */
  children: ReactNode
} & Pick<ViewProps, 'onLayout'>

/** A view of the schedule, which says so while it doesn't know everything. */
export const ReadState = ({ header, read, children, onLayout }: Props) => (
  <View style={styles.view}>
    {header}
    {read.hasFailed && <LoadFailed title="Your schedule could not be loaded" onRetry={read.readAgain} />}
    <View style={styles.view} onLayout={onLayout}>
      {children}
      {!read.isRead && !read.hasFailed && (
        <View style={styles.loading}>
          <Loading />
        </View>
      )}
    </View>
  </View>
)

const styles = StyleSheet.create({
  view: { flex: 1, backgroundColor: Colors.background },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
})
