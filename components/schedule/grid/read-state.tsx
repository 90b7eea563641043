import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { Colors } from '@/constants/colors'
import { getThemeById } from '@/constants/profile-themes'
import { userQuery, useUserId } from '@/hooks/data/user'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import type { DaysRead } from './use-days'

type Props = {
  header: ReactNode
  /** What has been read for the page in view. */
  read: DaysRead
  /** The pages, showing whatever has been read so far. */
  children: ReactNode
} & Pick<ViewProps, 'onLayout'>

/** The frame of a view of the schedule. It says so while something is still loading or has failed to load. */
export function ReadState({ header, read, children, onLayout }: Props) {
  const { data: user } = useQuery(userQuery(useUserId()))
  const isWaiting = !read.isRead && !read.hasFailed
  // Only the first wait covers everything. Later she is swiping on, and has to see where she is.
  const [isFirst, setFirst] = useState(isWaiting)
  if (isFirst && !isWaiting) setFirst(false)
  const spinner = isWaiting && (
    <View style={[styles.loading, isFirst && styles.cover]}>
      <Loading color={getThemeById(user?.theme_id).colors[0]} />
    </View>
  )
  return (
    <View style={styles.view}>
      {header}
      {read.hasFailed && <LoadFailed title="Your schedule could not be loaded" onRetry={read.readAgain} />}
      <View style={styles.view} onLayout={onLayout}>
        {children}
        {!isFirst && spinner}
      </View>
      {isFirst && spinner}
    </View>
  )
}

const styles = StyleSheet.create({
  view: { flex: 1, backgroundColor: Colors.background },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  cover: { zIndex: 2, backgroundColor: Colors.background },
})
