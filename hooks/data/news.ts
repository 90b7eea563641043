import { queryOptions } from '@tanstack/react-query'
import { countUnreadNews, fetchNews } from '@/services/help/news'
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

/** Call this once the server knows that she has opened the item. */
export function showNewsAsRead(userId: string, id: number): Promise<void> {
  queryClient.setQueryData(newsQuery(userId).queryKey, items =>
    items?.map(item => (item.id === id ? { ...item, is_new: false } : item)),
  )
  return queryClient.invalidateQueries({ queryKey: newsKey(userId) })
}
