/*
 * Tells her that a newer version of the app is available and sends her to the store for it.
 * Whether the update is forced is decided by the caller, and both versions come as text that is
 * shown as it is, without being compared here. From isForced follow the wording and whether she is
 * offered a way to put the update off. The screen keeps no state and doesn't navigate by itself:
 * one button opens the store's listing, the other hands over to postponeUpdate.
 */
import Feather from '@expo/vector-icons/Feather'
import { Linking, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { settings } from '@/constants/settings'
import { Button } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'
import { postponeUpdate } from './first-route'

/**
 * requiredVersion is shown as the new version even when isForced is false. It is then only an
 * offer, and she may go on with currentVersion.
 */
type Props = { isForced: boolean; currentVersion: string; requiredVersion: string }

/** If the store can't be opened, she stays on this screen. */
const openStore = () => Linking.openURL(settings.storeListingUrl).catch(() => {})

export function UpdateScreen({ isForced, currentVersion, requiredVersion }: Props) {
  const { top, bottom } = useSafeAreaInsets()
  // Only the words differ here. What really holds her on a forced update is that the Later button
  // further down isn't drawn.
  const words = isForced
    ? {
        title: 'Update Required',
        message: `A new version (${requiredVersion}) of the app is required to continue using Orvi.`,
        info: 'Your app needs to be updated to continue using all features.',
      }
    : {
        title: 'Update Available',
        message: `A new version (${requiredVersion}) is available with exciting new features and improvements.`,
        info: 'We recommend updating to get the latest features and improvements.',
      }

  // The insets are added to the padding of the content and not of the scroll view, so the content
  // can scroll behind the system bars but comes to rest clear of them. A top inset of 40, for
  // example, gives a padding of 40 + spacing.xl.
  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[
        styles.content,
        { paddingTop: top + spacing.xl, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <View style={styles.badge}>
        <Feather name="download-cloud" size={44} color={Colors.primary} />
      </View>
      <View style={styles.words}>
        <ThemedText role="heading" type="subtitle" style={styles.centred}>
          {words.title}
        </ThemedText>
        <ThemedText color="textSecondary" style={styles.centred}>
          {words.message}
        </ThemedText>
      </View>
      <View style={styles.versions}>
        <Version label="Current Version" version={currentVersion} />
        <Feather name="arrow-right" size={20} color={Colors.iconLight} />
        <Version label="New Version" version={requiredVersion} isNew />
      </View>
      <View style={styles.info}>
        <Feather name="info" size={18} color={Colors.textSecondary} />
        <ThemedText type="hint" style={styles.infoText}>
          {words.info}
        </ThemedText>
      </View>
      <View style={styles.buttons}>
        <Button label="Update Now" icon="download-cloud" onPress={openStore} />
        {!isForced && <Button label="Later" kind="plain" onPress={postponeUpdate} style={styles.outlined} />}
        <ThemedText type="caption" style={styles.centred}>
          You'll be redirected to Google Play
        </ThemedText>
      </View>
    </ScrollView>
  )
}

/**
 * Without isNew both conditional styles are false, which React Native skips, so the plain look
 * remains. With it, newVersion comes later in the list and therefore wins over the background
 * colour of version.
 */
function Version({ label, version, isNew = false }: { label: string; version: string; isNew?: boolean }) {
  return (
    <View style={[styles.version, isNew && styles.newVersion]}>
      <ThemedText type="caption">{label}</ThemedText>
      <ThemedText type="defaultSemiBold" style={isNew && { color: Colors.primaryDark }}>
        {version}
      </ThemedText>
    </View>
  )
}

/**
 * In content, flexGrow stretches short content to the full height, so that it can be centred, and
 * still lets taller content scroll. In versions, the two boxes and the arrow need at least 124 +
 * 20 + 124 = 268 points and two gaps; where that doesn't fit, flexWrap moves the rest to another
 * row.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.background },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xl,
    paddingHorizontal: spacing.xl,
  },
  badge: {
    width: 96,
    height: 96,
    borderRadius: 48,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primaryLight,
  },
  words: { gap: spacing.s },
  centred: { textAlign: 'center' },
  versions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
  },
  version: {
    minWidth: 124,
    alignItems: 'center',
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  newVersion: { backgroundColor: Colors.primaryLight },
  info: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.cardHighlight,
  },
  infoText: { flex: 1 },
  outlined: { borderWidth: 1, borderColor: Colors.buttonAccent },
  buttons: { alignSelf: 'stretch', gap: spacing.m },
})
