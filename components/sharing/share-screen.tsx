/*
 * Offers the link of the user's page for copying and sharing, beside a small live preview of the
 * page. The screen waits for the username, then PageAddress derives the link from it once, for the
 * field and the preview alike. An empty username is a case of its own: the field and the buttons
 * stay, while a hint appears and a placeholder replaces the preview. When copying or sharing
 * fails, the error is logged with the user's id and a toast tells her.
 */
import Feather from '@expo/vector-icons/Feather'
import Ionicons from '@expo/vector-icons/Ionicons'
import { router } from 'expo-router'
import { useState } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { useUserId } from '@/hooks/data/user'
import { share } from '@/platform/share'
import { WebPage } from '@/platform/web-page'
import { logAppError } from '@/services/backend/log'
import { toProfileLink, toShareText } from '@/utils/page/profile-link'
import { withoutScheme } from '@/utils/typed-link'
import { Button } from '../ui/buttons/button'
import { LinkField } from '../ui/fields/link-field'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { useUsername } from './use-username'

/** Hands out the address of her page. */
export function ShareScreen({ username: given }: { username?: string }) {
  const { username, error, refetch } = useUsername(given)
  const { bottom } = useSafeAreaInsets()
  // Undefined means that no name is known yet, and only then do error and loading matter. An empty
  // string goes on to PageAddress, which from there on tests it as falsy.
  return (
    <ScrollView
      nestedScrollEnabled
      // Android 12 may crash when it stretches the web page in the preview.
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.screen, { paddingBottom: bottom + spacing.l }]}
    >
      {username !== undefined ? (
        <PageAddress username={username} />
      ) : error ? (
        <LoadFailed error={error} onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </ScrollView>
  )
}

function PageAddress({ username }: { username: string }) {
  const userId = useUserId()
  // The full link is what gets copied and previewed; only the text shown in the field goes without
  // its scheme.
  const link = toProfileLink(username)

  const send = async () => {
    try {
      const ending = await share({ title: 'Share my profile', text: toShareText(username) })
      // Sharing can end in another way without throwing. That is neither a success nor a failure,
      // so no toast appears.
      if (ending === 'shared') showToast('Link shared successfully')
    } catch (error) {
      // Not awaited, so that the toast doesn't have to wait for the log.
      void logAppError(error, 'handleShare', 'ShareScreen', userId)
      showToast('Failed to share link')
    }
  }

  return (
    <>
      <LinkField
        label="Link to your page"
        url={link}
        text={withoutScheme(link)}
        onCopyFailed={error => {
          void logAppError(error, 'handleCopy', 'ShareScreen', userId)
          showToast('Failed to copy link')
        }}
      />
      {!username && (
        <View style={styles.warning}>
          <Feather name="alert-circle" size={16} color={Colors.warning} />
          <ThemedText type="small" style={styles.words}>
            Add a username to generate a personalized link.
          </ThemedText>
        </View>
      )}
      <View style={styles.section}>
        <ThemedText role="heading" type="label" weight="600">
          Preview
        </ThemedText>
        <View style={styles.frame}>{username ? <Preview key={link} link={link} /> : <NoPreview />}</View>
      </View>
      <Button
        label="Share"
        icon={<Ionicons name="share-social" size={20} color={Colors.buttonText} />}
        onPress={send}
      />
      <Button
        label="QR Code"
        kind="secondary"
        icon={<Ionicons name="qr-code-outline" size={18} color={Colors.textPrimary} />}
        onPress={() =>
          router.push({ pathname: '/main/share/qr-code', params: username ? { username } : undefined })
        }
        style={styles.outlined}
      />
    </>
  )
}

/** Her page as it is on the web, in small. */
function Preview({ link }: { link: string }) {
  // Goes from true to false and never back. The parent uses the link as key, so another link
  // mounts a new preview, which starts with its spinner again.
  const [isLoading, setLoading] = useState(true)
  // The page has to be mounted from the start, or it would never load. The spinner comes after it
  // and fills the frame, so it lies on top until onLoad. Screen readers skip the miniature,
  // because it is hidden from them.
  return (
    <>
      <View aria-hidden style={styles.page}>
        <WebPage isStill address={link} title="Preview of your page" onLoad={() => setLoading(false)} />
      </View>
      {isLoading && (
        <View style={styles.loading}>
          <ActivityIndicator size="small" color={Colors.primary} />
        </View>
      )}
    </>
  )
}

/**
 * Takes the place of the preview inside the same frame, so the section keeps its size with or
 * without a username.
 */
const NoPreview = () => (
  <View style={styles.empty}>
    <Feather name="globe" size={32} color={Colors.textTertiary} />
    <ThemedText type="hint" style={styles.centred}>
      Set a username to preview
    </ThemedText>
  </View>
)

/** The page is laid out for this window, then made smaller. */
const window = { width: 390, height: 844 }
const frameWidth = 180
/**
 * 180 / 390 is about 0.46, which makes the frame about 390 high and keeps the proportions of the
 * window. If frameWidth changes, scale and height follow.
 */
const scale = frameWidth / window.width

/**
 * A transform doesn't change the layout, so the page still measures 390 by 844 inside the smaller
 * frame. Scaled around its centre it would sit 105 points too far right; the origin at the top
 * left keeps it in the frame's corner.
 */
const styles = StyleSheet.create({
  screen: { ...column, gap: spacing.m, paddingHorizontal: spacing.l, paddingTop: spacing.xxl },
  warning: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  words: { flex: 1 },
  section: {
    gap: spacing.m,
    padding: spacing.l,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.l,
  },
  frame: {
    alignSelf: 'center',
    width: frameWidth,
    height: window.height * scale,
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: Colors.background,
    boxShadow: `0 0 0 1px ${Colors.borderLight}, 0 4px 16px ${Colors.shadow}`,
  },
  page: { ...window, transformOrigin: 'top left', transform: [{ scale }] },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.background,
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.s, padding: spacing.l },
  centred: { textAlign: 'center' },
  outlined: { borderWidth: 1, borderColor: Colors.border, backgroundColor: Colors.background },
})
