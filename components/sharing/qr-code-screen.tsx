/*
 * Shows the address of the user's page as a QR code in a sheet and shares that code as a picture.
 * The screen first settles the username and shows loading or a retry until there is one to use.
 * Only then is the code mounted, and the ref on its tile connects the drawing with the share
 * button: the picture is taken of the tile, not of the screen.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useRef } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { shareView } from '@/actions/share-view'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { toProfileLink, toShareText } from '@/utils/page/profile-link'
import { Button } from '../ui/buttons/button'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { QrCode } from '../ui/surfaces/qr-code'
import { ThemedText } from '../ui/text/themed-text'
import { useUsername } from './use-username'

/** Her page's address as a code, for clients who stand in front of her. */
export function QrCodeScreen({ username: given }: { username?: string }) {
  const leave = useLeave('/main/(tabs)/profile')
  const { bottom } = useSafeAreaInsets()
  const { username, error, refetch } = useUsername(given)
  // The name is compared with undefined, because an empty string is an answer too: she has no
  // username, and the code is drawn all the same. A name also goes before an error, so one given
  // in the address still yields a code when her account can't be read.
  return (
    <SheetScreen title="QR Code" leave={{ label: 'Back', icon: 'chevron-left', onPress: leave }}>
      <ScrollView
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.l }]}
      >
        {username !== undefined ? (
          <Code username={username} />
        ) : error ? (
          <LoadFailed error={error} onRetry={refetch} />
        ) : (
          <Loading />
        )}
      </ScrollView>
    </SheetScreen>
  )
}

function Code({ username }: { username: string }) {
  const { width } = useWindowDimensions()
  // Not the final width of the code, only the base for its modules and margin. A window 390 wide
  // gives 234, so modules of 6 and a margin of 16. In wide windows the limit of 280 gives 7 and
  // 20.
  const size = Math.min(Math.round(0.6 * width), 280)
  // The tile's view is marked as not collapsable, since Android may otherwise leave out the native
  // view that the picture is taken of.
  const tile = useRef<View>(null)

  const send = async () => {
    if (!tile.current) return
    await shareView(tile.current, {
      title: 'My Profile QR Code',
      text: toShareText(username),
      failure: 'Failed to share QR code',
    })
  }

  return (
    <>
      <View ref={tile} collapsable={false} style={styles.tile}>
        <QrCode
          link={toProfileLink(username)}
          label="QR code of your page"
          moduleSize={Math.max(5, Math.round(size / 40))}
          margin={Math.round(size * 0.07)}
          color={Colors.primary}
          cornerRadius={16}
          logo={{ scale: 0.8, inset: 6 }}
        />
      </View>
      <ThemedText type="hint">Scan to open your profile</ThemedText>
      <View style={styles.color}>
        <View style={styles.swatch} />
        <ThemedText type="label" style={styles.code}>
          {Colors.primary.toUpperCase()}
        </ThemedText>
        <Ionicons name="color-palette-outline" size={18} color={Colors.textSecondary} />
      </View>
      <Button
        label="Share QR Code"
        icon={<Ionicons name="share-social" size={20} color={Colors.buttonText} />}
        onPress={send}
        style={styles.share}
      />
    </>
  )
}

/**
 * The tile's white ground and padding belong to the shared picture and keep a light border around
 * the code.
 */
const styles = StyleSheet.create({
  content: { ...column, alignItems: 'center', gap: spacing.l, padding: spacing.l, paddingTop: spacing.xl },
  tile: {
    padding: 10,
    borderRadius: 20,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 4px 20px rgba(0, 0, 0, 0.15)',
  },
  color: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  swatch: { width: 22, height: 22, borderRadius: 5, backgroundColor: Colors.primary },
  code: { flex: 1, fontFamily: 'monospace' },
  share: { alignSelf: 'stretch' },
})
