import { type ReactElement, useEffect } from 'react'
import { menuQuery, useMenu } from '@/hooks/data/menu'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import type { Menu } from '@/services/menu/whole-menu'
import { UnreadSheet } from '../../ui/sheets/unread-sheet'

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
  const { menu, isCurrent, error, refetch } = useMenu()
  const userId = useUserId()
  useEffect(() => {
    if (!isRead) void queryClient.prefetchQuery({ ...menuQuery(userId), staleTime: 0 })
  }, [userId, isRead])
  if (menu && isCurrent) return children(menu)
  return <UnreadSheet title={title} error={error} onRetry={refetch} />
}
