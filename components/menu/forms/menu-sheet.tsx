import { type ReactElement, useEffect } from 'react'
import { menuQuery, useMenu } from '@/hooks/data/menu'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import type { Menu } from '@/services/menu/whole-menu'
import { UnreadSheet } from '../../ui/sheets/unread-sheet'

type Props = {
  title: string
  /** True for a picker, since the form that opened it has just read the menu. */
  isRead?: boolean
  children(menu: Menu): ReactElement
}

/** A sheet that needs her menu. Forms read it again when they open, but only wait if it was never read. */
export function MenuSheet({ title, isRead = false, children }: Props) {
  const { menu, isCurrent, error, refetch } = useMenu()
  const userId = useUserId()
  useEffect(() => {
    if (!isRead) void queryClient.prefetchQuery({ ...menuQuery(userId), staleTime: 0 })
  }, [userId, isRead])
  if (menu && isCurrent) return children(menu)
  return <UnreadSheet title={title} error={error} onRetry={refetch} />
}
