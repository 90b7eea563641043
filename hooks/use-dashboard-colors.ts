import { useQuery } from '@tanstack/react-query'
import type { User } from '@/services/account/account'
import { type DashboardColors, getDashboardColors } from '@/utils/page/dashboard-colors'
import { userQuery, useUserId } from './data/user'

const toColors = (user: User | null) => getDashboardColors(user?.design?.custom_colors)
const usualColors = getDashboardColors(null)

/** The colours of her page, for the dashboard. Without a design they are those of a new page. */
export function useDashboardColors(): DashboardColors {
  const { data } = useQuery({ ...userQuery(useUserId()), select: toColors })
  return data ?? usualColors
}
