import { type QueryKey, queryOptions, type UseQueryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import type { User } from '@/services/account/account'
import { fetchJobTitle, saveJobTitle } from '@/services/account/profile'
import { addDesign } from '@/services/page/design'
import { getFirstDesign } from '@/services/page/first-design'
import { type ProfileParts, toProfileData } from '@/services/page/profile-data'
import { type TemplateSettings, toTemplateSettings } from '@/services/page/template-settings'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { addressQuery } from './address'
import { businessPoliciesQuery } from './booking-rules'
import { hoursMapQuery } from './business-hours'
import { useWithChanges } from './changes'
import { keepSaved } from './keep-saved'
import { linksQuery } from './links'
import { menuQuery } from './menu'
import { portfolioQuery } from './portfolio'
import { queryClient } from './query-client'
import { changeAccount, userQuery } from './user'

export const jobTitleQuery = (userId: string) =>
  queryOptions({ queryKey: ['jobTitle', userId], queryFn: () => fetchJobTitle(userId) })

export type ProfileInfo = { full_name: string; bio: string; job_title: string }

/** Saves what she changed of these texts. */
export async function changeProfileInfo(userId: string, changes: Partial<ProfileInfo>): Promise<void> {
  const { job_title, ...others } = changes
  if (job_title !== undefined) await keepSaved(jobTitleQuery(userId), saveJobTitle(userId, job_title))
  const saving = changeAccount(userId, changes)
  // The title is saved by now, and her account merely has a copy of it.
  await (Object.keys(others).length > 0 ? saving : saving.catch(() => undefined))
}

/**
 * All that her page shows. It is put together from what the editors change, so each change shows at once. `unread` are
 * the parts that were never read: they are empty here, but perhaps not on her page.
 */
export function useProfileData(userId: string) {
  const menu = menuQuery(userId)
  const links = linksQuery(userId)
  const photos = portfolioQuery(userId)
  const reads = {
    user: useFresh(userQuery(userId)),
    jobTitle: useFresh(jobTitleQuery(userId)),
    portfolioImages: useFresh(photos),
    links: useFresh(links),
    menu: useFresh(menu),
    address: useFresh(addressQuery(userId)),
    hours: useFresh(hoursMapQuery(userId)),
    policies: useFresh(businessPoliciesQuery(userId)),
  }
  const changedMenu = useWithChanges(menu.queryKey, reads.menu.data)
  const changedLinks = useWithChanges(links.queryKey, reads.links.data)
  const changedPhotos = useWithChanges(photos.queryKey, reads.portfolioImages.data)
  const unread = (Object.keys(reads) as (keyof ProfileParts)[]).filter(part => reads[part].data === undefined)
  return {
    profileData: toProfileData({
      user: reads.user.data,
      jobTitle: reads.jobTitle.data,
      portfolioImages: changedPhotos,
      links: changedLinks,
      menu: changedMenu,
      address: reads.address.data,
      hours: reads.hours.data,
      policies: reads.policies.data,
    }),
    unread,
    /** Some of these parts are being read for the first time, or again after a failure. */
    isLoading: unread.some(part => reads[part].isFetching),
    /** Reads the unread parts again. */
    refetch: () => Promise.all(unread.map(part => reads[part].refetch())),
  }
}

function useFresh<Read, Data, Key extends QueryKey>(query: UseQueryOptions<Read, Error, Data, Key>) {
  useRefreshOnReturn(query.queryKey as Key)
  return useQuery(query)
}

/** The design of her page, or the one with which she begins. */
export const toPageDesign = (user: User | null): TemplateSettings =>
  toTemplateSettings(user?.design ?? getFirstDesign(user?.theme_id))

/**
 * The design of her page. There is none until it has been read, or until it is certain that nothing is stored: then she
 * sees the design with which she begins.
 */
export function useTemplateSettings(userId: string) {
  const { data: user, error, refetch } = useQuery(userQuery(userId))
  return user === undefined
    ? { settingsReady: false as const, error, refetch }
    : {
        settingsReady: true as const,
        templateSettings: toPageDesign(user),
      }
}

/** Stores the design with which she begins, once she opens her page. If that fails, the next opening tries again. */
export function useFirstDesign(userId: string): void {
  const { data: user } = useQuery(userQuery(userId))
  const themeId = user && !user.design ? user.theme_id : null
  useEffect(() => {
    if (!themeId) return
    addDesign(userId, getFirstDesign(themeId))
      .then(() => queryClient.invalidateQueries(userQuery(userId)))
      .catch(() => undefined)
  }, [userId, themeId])
}
