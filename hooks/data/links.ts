import { queryOptions, useQuery } from '@tanstack/react-query'
import { setMenuOrder } from '@/services/menu/order'
import {
  deleteLink,
  fetchLinks,
  type LinkFields,
  type OwnLink,
  addLink as saveNewLink,
  changeLink as updateLink,
} from '@/services/page/links'
import { whyNot } from '@/utils/refusal'
import { reorder } from '@/utils/reorder'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useChange, useWithChanges } from './changes'
import { keepSaved } from './keep-saved'
import { portfolioQuery } from './portfolio'
import { queryClient } from './query-client'
import { useUserId } from './user'

export const linksQuery = (userId: string) =>
  queryOptions({ queryKey: ['links', userId], queryFn: () => fetchLinks(userId) })

/** Shows a saved link in the place that it had, or at the end. */
const keepLink = (userId: string, saving: Promise<OwnLink>): Promise<void> => {
  const query = linksQuery(userId)
  return keepSaved(
    query,
    saving.then(saved => {
      const links = queryClient.getQueryData(query.queryKey)
      if (!links?.some(({ id }) => id === saved.id)) return links && [...links, saved]
      return links.map(link => (link.id === saved.id ? saved : link))
    }),
  )
}

/** Adds a link. Trying again with the same draft key doesn't add a second one. */
export const addLink = (userId: string, fields: LinkFields, draftKey: string): Promise<void> =>
  keepLink(userId, saveNewLink(userId, fields, draftKey))

export const changeLink = (userId: string, linkId: number, changes: Partial<LinkFields>): Promise<void> =>
  keepLink(userId, updateLink(userId, linkId, changes))

/** The links on her page, without those that are being deleted. */
export function useLinks() {
  const query = linksQuery(useUserId())
  useRefreshOnReturn(query.queryKey)
  const { data, error, refetch } = useQuery(query)
  return { links: useWithChanges<OwnLink[]>(query.queryKey, data), error, refetch }
}

function useLinkChange() {
  const userId = useUserId()
  const query = linksQuery(userId)
  return useChange<OwnLink[]>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    onSaved() {
      void queryClient.invalidateQueries(query)
      // Photos that were tagged with a deleted link have lost the tag.
      void queryClient.invalidateQueries(portfolioQuery(userId))
    },
  })
}

/** Returns a function that deletes a link. */
export function useLinkRemoval() {
  const userId = useUserId()
  const change = useLinkChange()
  return (linkId: number) =>
    change({
      apply: links => links.filter(({ id }) => id !== linkId),
      save: () => deleteLink(userId, linkId),
      failure: error => whyNot(error, 'Unable to delete link.'),
    })
}

/** Returns a function that puts some of her links, or all of them, into a new order. */
export function useLinkOrder() {
  const userId = useUserId()
  const change = useLinkChange()
  return (ids: number[]) =>
    change({
      apply: links => reorder(links, ids, ({ id }) => id),
      save: links =>
        setMenuOrder(
          userId,
          'links',
          links.filter(({ id }) => ids.includes(id)).map(({ id }, place) => [id, place]),
        ),
      failure: 'Unable to reorder links.',
    })
}
