/*
 * Reads the state of the affiliate programme and updates the cached answer after an application.
 */
import { queryOptions } from '@tanstack/react-query'
import { configService } from '@/services/backend/configuration'
import { type AffiliateApplication, applyAsAffiliate, hasAppliedAsAffiliate } from '@/services/help/support'
import { queryClient } from './query-client'

/** Whether the affiliate programme is open, and whether she has applied on this phone. */
export const affiliateQuery = (userId: string) =>
  queryOptions({
    queryKey: ['affiliate', userId],
    async queryFn() {
      // Both are asked at once, and if either fails, the whole query fails.
      const [isOpen, hasApplied] = await Promise.all([
        configService.getBoolean('affiliate_program'),
        hasAppliedAsAffiliate(),
      ])
      return { isOpen, hasApplied }
    },
    staleTime: 0,
  })

export async function sendAffiliateApplication(
  userId: string,
  application: AffiliateApplication,
): Promise<void> {
  // If this throws, the cached answer stays as it was.
  await applyAsAffiliate(userId, application)
  // With nothing cached it stays empty, since isOpen would be unknown.
  queryClient.setQueryData(affiliateQuery(userId).queryKey, known => known && { ...known, hasApplied: true })
}
