import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useMenu } from '@/hooks/data/menu'
import { useLeave } from '@/hooks/use-leave'
import type { Menu } from '@/services/menu/whole-menu'
import { LoadFailed } from '../../ui/load-failed'
import { LoadingRows } from '../../ui/loading-rows'
import { SheetScreen } from '../../ui/sheet-screen'

type Props = { title: string; children(menu: Menu): ReactElement }

/** For the sheets that work with her menu: it begins as the server has it now, not as this phone saw it last. */
export function MenuSheet({ title, children }: Props) {
  const leave = useLeave()
  const { menu, isCurrent, error, refetch } = useMenu()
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
