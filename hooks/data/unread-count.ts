import { useQuery } from '@tanstack/react-query'
import { updateBadgeCount } from '@/services/messages/notifications'
import { useUserId } from './user'

/** `emitNotificationChange` has it counted anew: whoever marks a notification as read calls that. */
export const unreadCountKey = (userId: string) => ['unreadCount', userId]

async function countUnread(userId: string): Promise<number> {
  const count = await updateBadgeCount(userId)
  // A failure leaves the last number where it is.
  if (count === null) throw new Error('The unread notifications could not be counted.')
  return count
}

/** How many notifications she has not read, 0 until it is known. The app's icon shows the same number. */
export function useUnreadCount(): number {
  const userId = useUserId()
  const { data: count = 0 } = useQuery({
    queryKey: unreadCountKey(userId),
    queryFn: () => countUnread(userId),
    staleTime: 0,
  })
  return count
}
