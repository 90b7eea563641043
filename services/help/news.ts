/*
 * Reads the news feed and its unread count, and reports opened items, through database functions
 * that `operation` wraps under the name "news".
 */
import { getCurrentVersion } from '../backend/app-version'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { resolveUnreadCount } from './unread-count'

const operation = operationsOf('news')

/** `is_new` until she has opened it. */
export type NewsFeedItem = Row<'news_items'> & { is_new: boolean }

/** The maker's news about the app, in the order that the maker has chosen. */
export const fetchNews = (userId: string): Promise<NewsFeedItem[]> =>
  operation('fetchNews', { userId }, async () => {
    // One call fetches at most 50 items from the start of the feed; there is no paging.
    const { data } = await supabase
      .rpc('list_news_feed_for_user', { p_limit: 50, p_offset: 0 })
      .throwOnError()
    return data
  })

export const countUnreadNews = (userId: string): Promise<number> =>
  operation('countUnreadNews', { userId }, async () => {
    const { data } = await supabase.rpc('news_feed_unread_count').throwOnError()
    // The shape of the reply may vary, and one without a usable number counts as 0.
    return resolveUnreadCount(data)
  })

export const markNewsRead = (userId: string, id: number): Promise<void> =>
  operation('markNewsRead', { userId, id }, async () => {
    await supabase
      .rpc('track_news_view_and_read', {
        p_news_item_id: id,
        p_platform: 'android',
        p_app_version: getCurrentVersion(),
      })
      .throwOnError()
  })
