/*
 * Reads the user's request count with React Query and shows it twice, in the button's label and on
 * a badge. One query object serves both the read and the refresh on return, so the two share a
 * cache key.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useQuery } from '@tanstack/react-query'
import { StyleSheet } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { requestCountQuery } from '@/hooks/data/inbox'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { Pressable } from '../ui/buttons/pressable'
import { Badge } from '../ui/text/badge'

const inbox = '/main/dashboard/appointments'

/** Shows how many requests are waiting for her answer. Pressing it opens them. */
export function NotificationBell() {
  const query = requestCountQuery(useUserId())
  // Until a count has been read it is taken as 0, which looks the same as having no requests: no
  // badge, and a label without a number.
  const { data: count = 0 } = useQuery(query)
  useRefreshOnReturn(query.queryKey)
  return (
    <Pressable
      label={count ? `Appointment requests, ${count} waiting` : 'Appointment requests'}
      onPress={() => openPath(inbox, { params: { source: 'to-do' } })}
      style={styles.button}
    >
      <Ionicons name="notifications-outline" size={24} color={Colors.textPrimary} />
      {count > 0 && <Badge text={String(count)} style={styles.badge} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', top: 2, right: 0 },
})
