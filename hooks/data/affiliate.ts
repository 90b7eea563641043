import { queryOptions } from '@tanstack/react-query'
import { configService } from '@/services/backend/configuration'
import { hasAppliedAsAffiliate } from '@/services/help/support'

/** Whether the affiliate programme is open, and whether she has applied on this phone. */
export const affiliateQuery = (userId: string) =>
  queryOptions({
    queryKey: ['affiliate', userId],
    async queryFn() {
      const [isOpen, hasApplied] = await Promise.all([
        configService.getBoolean('affiliate_program'),
        hasAppliedAsAffiliate(),
      ])
      return { isOpen, hasApplied }
    },
    staleTime: 0,
  })
