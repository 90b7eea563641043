/*
 * Defines the cached read of a public page, with one entry per username.
 */
import { queryOptions } from '@tanstack/react-query'
import { fetchPublicPage } from '@/services/page/public-page'

export const publicPageQuery = (username: string) =>
  queryOptions({ queryKey: ['publicPage', username], queryFn: () => fetchPublicPage(username) })
