import { queryOptions } from '@tanstack/react-query'
import { countUnreadNews, fetchNews, markNewsRead } from '@/services/help/news'
import { queryClient } from './query-client'

/** The key of both the news and the number of unread ones. */
export const newsKey = (userId: string) => ['news', userId]

export const newsQuery = (userId: string) =>
  queryOptions({ queryKey: [...newsKey(userId), 'items'], queryFn: () => fetchNews(userId), staleTime: 0 })

export const unreadNewsQuery = (userId: string) =>
  queryOptions({
    queryKey: [...newsKey(userId), 'unread'],
    queryFn: () => countUnreadNews(userId),
    staleTime: 0,
  })

/** Notes that she has opened the item. */
export async function markNewsAsRead(userId: string, id: number): Promise<void> {
  try {
    await markNewsRead(userId, id)
    queryClient.setQueryData(newsQuery(userId).queryKey, items =>
      items?.map(item => (item.id === id ? { ...item, is_new: false } : item)),
    )
  } finally {
    // After a failure too, since perhaps only the answer was lost.
    void queryClient.invalidateQueries({ queryKey: newsKey(userId) })
  }
}
