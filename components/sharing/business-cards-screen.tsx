/*
 * Draws the signed-in user's page as business cards that she can share or save as pictures. The
 * template settings come first, because colours and fonts depend on them; until they are ready, a
 * loading or failure view takes the whole screen. After that the cards appear even from incomplete
 * profile data, with a notice if a part could not be read. The carousel and the two picture
 * buttons share one index, so a button sends the card that the index points to. Both buttons wait
 * until data, typefaces and photos have settled, while the link and the QR code can be used at
 * once.
 */
import Feather from '@expo/vector-icons/Feather'
import Ionicons from '@expo/vector-icons/Ionicons'
import { router } from 'expo-router'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { shareView } from '@/actions/share-view'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { column, radius, spacing, touchSize } from '@/constants/layout'
import { useProfileData, useTemplateSettings } from '@/hooks/data/page'
import { useUserId } from '@/hooks/data/user'
import { useCopy } from '@/hooks/use-copy'
import { logAppError } from '@/services/backend/log'
import type { ProfileParts } from '@/services/page/profile-data'
import type { TemplateSettings } from '@/services/page/template-settings'
import { toShareText } from '@/utils/page/profile-link'
import { getAdaptiveColors } from '@/utils/page/template-colors'
import { type BusinessCardData, toCardData } from '../page/cards/card-data'
import { PageLook } from '../page/look/page-look'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { Outdated } from '../ui/states/outdated'
import { ThemedText } from '../ui/text/themed-text'
import { BusinessCardCarousel } from './business-card-carousel'
import { useCardPictures } from './use-card-pictures'

/** What the cards show of her page. */
const cardParts: (keyof ProfileParts)[] = ['user', 'jobTitle', 'portfolioImages', 'address', 'hours']

/** Her page as business cards, to share or to save. */
export function BusinessCardsScreen({ username }: { username?: string }) {
  const userId = useUserId()
  const design = useTemplateSettings(userId)
  const { profileData, unread, isLoading, refetch } = useProfileData(userId)
  const { top, bottom } = useSafeAreaInsets()
  // Only the parts in cardParts count: any other unread part neither brings up the notice nor
  // holds back the buttons. Together with isLoading this separates two cases. While loading goes
  // on, the picture buttons are disabled; once it has ended with a part still unread, the notice
  // offers a retry and she can share the cards as they are.
  const isIncomplete = unread.some(part => cardParts.includes(part))

  // This return has to stay below all the hooks above, because React needs the same hooks in each
  // render. An error brings the retry, and without one the settings are still on their way.
  if (!design.settingsReady) {
    return (
      <View style={styles.centred}>
        {design.error ? <LoadFailed error={design.error} onRetry={design.refetch} /> : <Loading />}
      </View>
    )
  }
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      bounces={false}
      overScrollMode="never"
      contentContainerStyle={[
        styles.screen,
        { paddingTop: top + spacing.xl, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <View style={styles.header}>
        <ThemedText role="heading" type="headline">
          Share Your Brand
        </ThemedText>
        <ThemedText type="hint" style={styles.words}>
          Beautiful business cards, designed just for you
        </ThemedText>
      </View>
      {isIncomplete && !isLoading && (
        <Outdated text="Part of your cards could not be loaded." onRetry={refetch} />
      )}
      <Cards
        // Anybody can write a link with another name, so it counts only until her own is known.
        data={toCardData(profileData, (unread.includes('user') && username) || undefined)}
        templateSettings={design.templateSettings}
        isLoading={isIncomplete && isLoading}
      />
    </ScrollView>
  )
}

type Props = {
  data: BusinessCardData
  templateSettings: TemplateSettings
  /** More is about to appear on them. */
  isLoading: boolean
}

/**
 * Mounted only once the settings are ready, so it can read them without a check. The index lives
 * here and not in the screen, so that moving to another card doesn't draw the header and the
 * notice again.
 */
function Cards({ data, templateSettings, isLoading }: Props) {
  const { colorScheme, customColors, fontPairing } = templateSettings
  // An empty name is falsy, so the QR route then gets no username parameter at all instead of an
  // empty one.
  const username = data.username ?? ''
  const [index, setIndex] = useState(0)
  // A ref and not state, because filling it needn't draw anything again. The carousel receives it,
  // and send looks up the view at the current index when a button is pressed.
  const cardRefs = useRef<(View | null)[]>([])
  // The hook stands before && on purpose: the other way round, it would be skipped while data is
  // loading, and React would find a different number of hooks in the next render.
  const isWhole = useCardPictures(data, fontPairing) && !isLoading

  // The content type is taken from shareView itself, so the two can't drift apart. Sharing and
  // saving both go through here; they differ in their texts and in isToSave.
  const send = async (content: Parameters<typeof shareView>[1]) => {
    // There may be no view at this index. Then the press does nothing and shows no message.
    const card = cardRefs.current[index]
    if (card) await shareView(card, content)
  }

  return (
    <>
      <View style={styles.column}>
        <LinkRow link={data.profileLink} text={data.displayLink} />
      </View>
      <PageLook
        colors={getAdaptiveColors(colorScheme, customColors, templateSettings)}
        fontPairing={fontPairing}
      >
        <BusinessCardCarousel data={data} index={index} onIndexChange={setIndex} cardRefs={cardRefs} />
      </PageLook>
      <View style={[styles.column, styles.actions]}>
        <Button
          label="Share Card"
          icon="send"
          disabled={!isWhole}
          restingOpacity={0.5}
          onPress={() =>
            send({
              title: 'My Business Card',
              text: toShareText(username),
              failure: 'Failed to share business card',
            })
          }
          style={[styles.action, styles.mainAction]}
        />
        <Button
          kind="secondary"
          label="Save"
          icon="download"
          disabled={!isWhole}
          restingOpacity={0.5}
          onPress={() =>
            send({ title: 'Save Business Card', isToSave: true, failure: 'Failed to save card' })
          }
          style={styles.action}
        />
        <Button
          kind="secondary"
          label="QR code"
          text="QR"
          icon={<Ionicons name="qr-code-outline" size={18} color={Colors.textPrimary} />}
          onPress={() =>
            router.push({ pathname: '/main/share/qr-code', params: username ? { username } : undefined })
          }
          style={styles.action}
        />
      </View>
      <ThemedText type="small" style={styles.words}>
        Tap any card to see your QR code on the back
      </ThemedText>
    </>
  )
}

/**
 * Copies link but shows text, which is cut to one line. However narrow the row is, the copied
 * address stays whole.
 */
function LinkRow({ link, text }: { link: string; text: string }) {
  // The log is not awaited, so the toast appears without waiting for it. The row isn't given a
  // user id, hence the null.
  const { isCopied, copy } = useCopy(link, error => {
    void logAppError(error, 'handleCopyLink', 'BusinessCardsScreen', null)
    showToast('Failed to copy link')
  })
  const color = isCopied ? Colors.success : Colors.textPrimary
  return (
    <View style={styles.link}>
      <View style={styles.dot} />
      <ThemedText type="label" numberOfLines={1} style={styles.address}>
        {text}
      </ThemedText>
      <Pressable label={isCopied ? 'Link copied' : 'Copy link'} repeats onPress={copy} style={styles.copy}>
        <Feather name={isCopied ? 'check' : 'copy'} size={14} color={color} />
        <ThemedText type="label" weight="600" style={{ color }}>
          {isCopied ? 'Copied' : 'Copy'}
        </ThemedText>
      </Pressable>
    </View>
  )
}

/**
 * The shared column is spread first, so that the padding written after it wins. In the row of
 * buttons, mainAction comes after action and raises its flex to 1.3: of 330 points left beside the
 * gaps, the buttons get 130, 100 and 100.
 */
const styles = StyleSheet.create({
  centred: { flex: 1, justifyContent: 'center' },
  screen: { gap: 14 },
  header: { alignItems: 'center', gap: spacing.xs, paddingHorizontal: 20 },
  words: { textAlign: 'center', paddingHorizontal: 20 },
  column: { ...column, paddingHorizontal: 20 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingLeft: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.success },
  address: { flex: 1 },
  copy: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.l,
  },
  actions: { flexDirection: 'row', gap: 10 },
  action: { flex: 1, flexDirection: 'column', gap: spacing.xs, paddingHorizontal: spacing.xs },
  mainAction: { flex: 1.3 },
})
