import { useMutation, useQuery } from '@tanstack/react-query'
import { markNewsAsRead, newsKey, newsQuery, unreadNewsQuery } from '@/hooks/data/news'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import type { NewsFeedItem } from '@/services/help/news'

/** News about the app, and how many items she hasn't opened yet. */
export function useNews() {
  const userId = useUserId()
  const { data: items, error, refetch: readItems } = useQuery(newsQuery(userId))
  const { data: unread = 0, refetch: countUnread } = useQuery(unreadNewsQuery(userId))
  const refetch = () => Promise.all([readItems(), countUnread()])
  useRefreshOnReturn(newsKey(userId))

  const { mutate, isPending, variables } = useMutation({
    mutationFn: (id: number) => markNewsAsRead(userId, id),
  })
  /** If this fails, the item stays new, and opening it again tries once more. */
  const markAsRead = ({ id, is_new }: NewsFeedItem) => {
    if (is_new && !(isPending && variables === id)) mutate(id)
  }
  return { items, unread, error, refetch, markAsRead }
}
