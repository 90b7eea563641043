import { type ReactElement, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { menuQuery, useMenu } from '@/hooks/data/menu'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import type { Menu } from '@/services/menu/whole-menu'
import { LoadFailed } from '../../ui/load-failed'
import { LoadingRows } from '../../ui/loading-rows'
import { SheetScreen } from '../../ui/sheet-screen'

type Props = {
  title: string
  /** On a picker: the form that opened it has read the menu. */
  isRead?: boolean
  children(menu: Menu): ReactElement
}

/**
 * The frame of all sheets that need her menu. A form reads the menu again when it opens, and shows the last known one
 * meanwhile.
 */
export function MenuSheet({ title, isRead = false, children }: Props) {
  const leave = useLeave()
  const { menu, isCurrent, error, refetch } = useMenu()
  const userId = useUserId()
  useEffect(() => {
    if (!isRead) void queryClient.prefetchQuery({ ...menuQuery(userId), staleTime: 0 })
  }, [userId, isRead])
  if (menu && isCurrent) return children(menu)
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', onPress: leave }}>
      <View style={styles.body}>
        {error ? <LoadFailed error={error} onRetry={refetch} /> : <LoadingRows />}
      </View>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.l } })
