/*
 * Draws the bar above the dashboard with the logo, the bell for notifications and the button for
 * her account. The unread count and her user record come from queries that are refreshed on
 * return, while the picture's address comes from useSupabase. Both buttons navigate through one
 * helper that leaves a breadcrumb first.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useQuery } from '@tanstack/react-query'
import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { unreadCountQuery, useUnreadCount } from '@/hooks/data/notifications'
import { userQuery, useSupabase, useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { breadcrumb, logAppError } from '@/services/backend/log'
import { getInitials } from '@/utils/names'
import { Pressable } from '../ui/buttons/pressable'
import { HeaderFade } from '../ui/headers/header-fade'
import { GlassContainer } from '../ui/surfaces/glass-container'
import { Logo } from '../ui/surfaces/logo'
import { Badge } from '../ui/text/badge'
import { ThemedText } from '../ui/text/themed-text'

/** Without the safe area above it. The dashboard scrolls underneath. */
export const headerHeight = 64

/**
 * The safe area is added to both the padding and the height, so 64 remain for the content: with 47
 * on top, the header is 111 high. Screens below must pad by the same sum.
 */
export function Header() {
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.header, { paddingTop: top, height: top + headerHeight }]}>
      <HeaderFade color={Colors.backgroundTertiary} />
      <View>
        <Logo size={32} />
      </View>
      <View style={styles.buttons}>
        <Bell />
        <AvatarButton />
      </View>
    </View>
  )
}

function Bell() {
  // The badge has room for little text, so 12 unread show as "9+", while the label for screen
  // readers still says 12.
  const unread = useUnreadCount()
  useRefreshOnReturn(unreadCountQuery(useUserId()).queryKey)
  return (
    <Pressable
      label={unread ? `Notifications, ${unread} unread` : 'Notifications'}
      onPress={() => open('/main/dashboard/notifications')}
      style={styles.button}
    >
      <GlassContainer backgroundOnly borderRadius={touchSize / 2} />
      <Ionicons name="notifications-outline" size={24} color={Colors.textPrimary} />
      {unread > 0 && <Badge text={unread > 9 ? '9+' : String(unread)} style={styles.badge} />}
    </Pressable>
  )
}

/** Her picture, or the first letter of her name if she has none. */
function AvatarButton() {
  // The picture and the name have different sources. The user query is needed here only for the
  // initial that replaces a missing picture.
  const { userId, avatarUrl, setAvatarUrl } = useSupabase()
  const query = userQuery(userId)
  const { data: user } = useQuery(query)
  useRefreshOnReturn(query.queryKey)

  // Clearing the address makes the next render show the initial instead, and it removes the image
  // that would fail again. The log call isn't awaited, so the switch doesn't wait for it.
  const giveUpPicture = () => {
    breadcrumb('Header: Avatar image failed to load')
    void logAppError(new Error('Avatar image failed to load'), 'Avatar Load Error', 'Header', userId, {
      avatar_load_error: true,
      avatar_url: avatarUrl,
      operation: 'avatar_image_load',
    })
    setAvatarUrl(null)
  }

  // Until the user record has loaded there is no name to take a letter from, and "?" appears if
  // getInitials gives nothing back.
  return (
    <Pressable
      label="Account settings"
      onPress={() => open('/main/dashboard/(cards)/settings')}
      style={styles.button}
    >
      <GlassContainer backgroundOnly showBorder borderRadius={touchSize / 2} />
      {avatarUrl ? (
        <Image source={avatarUrl} onError={giveUpPicture} style={styles.picture} />
      ) : (
        <ThemedText type="defaultSemiBold">{getInitials(user?.full_name ?? '', 1) || '?'}</ThemedText>
      )}
    </Pressable>
  )
}

/**
 * The breadcrumb comes first, so that the press is on record even if opening the path fails.
 */
function open(path: string) {
  breadcrumb(`Header: Navigating to ${path}`)
  openPath(path)
}

/**
 * With box-none the header itself takes no touches: its empty space lets them through to the
 * content scrolled beneath, while its buttons still work. The picture's radius is half its size,
 * which makes it round.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.l,
    pointerEvents: 'box-none',
  },
  buttons: { flexDirection: 'row', gap: spacing.m },
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', top: 2, right: 0 },
  picture: { width: 40, height: 40, borderRadius: 20 },
})
