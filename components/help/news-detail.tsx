/*
 * Shows one news item as a sheet over the screen, with a coloured or pictured head, a scrolling
 * text and an optional button at the bottom. The item's body goes through parseNewsBody, and each
 * block that comes back is drawn according to its type. The backdrop, the close button and the
 * overlay itself all call the same onClose, and so does the button before it leads elsewhere. No
 * state is kept here: whoever renders the sheet decides when it is gone.
 */
import Feather from '@expo/vector-icons/Feather'
import { Image } from 'expo-image'
import { LinearGradient } from 'expo-linear-gradient'
import { Linking, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openOnTop } from '@/actions/open-intent'
import { Colors } from '@/constants/colors'
import { columnWidth, radius, spacing, touchSize } from '@/constants/layout'
import type { NewsFeedItem } from '@/services/help/news'
import { getNotificationIntent } from '@/utils/notification-navigation'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Backdrop } from '../ui/layers/backdrop'
import { Overlay } from '../ui/layers/overlay'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { inkOn, toRgba } from './colors'
import { type NewsBodyBlock, parseNewsBody } from './news-text'

/**
 * Shared by the sheet and its head, which both need the item and a way to close.
 */
type Props = { item: NewsFeedItem; onClose(): void }

/** A news item in full. */
export function NewsDetail({ item, onClose }: Props) {
  // Added to the footer's padding, so that the button stays clear of the system's area at the
  // bottom edge. The footer is drawn even without a button and then still keeps that space free.
  const { bottom } = useSafeAreaInsets()
  // The button needs both a label and a route; with one of them missing it is left out. A missing
  // body is read as an empty text, which gives no blocks.
  const { title, body, cta_label, cta_route } = item
  // Closes the sheet before going anywhere, so that it doesn't stay open above the place the
  // button leads to.
  const follow = (target: string) => {
    playMediumImpact()
    onClose()
    // Web addresses leave the app, and if the system can't open one, nothing more happens: the
    // rejection is swallowed on purpose. Any other target is treated as a place in the app. It is
    // first looked up the way a notification's screen is, and if that yields nothing, the target
    // is passed on as it stands.
    if (/^https?:\/\//.test(target)) void Linking.openURL(target).catch(() => {})
    else openOnTop(getNotificationIntent({ screen: target }) ?? { target })
  }
  return (
    <Overlay visible onClose={onClose}>
      <View style={styles.window}>
        <Backdrop onPress={onClose} />
        <View role="dialog" aria-label={title} style={styles.sheet}>
          <Head item={item} onClose={onClose} />
          <ScrollView style={styles.body} contentContainerStyle={styles.blocks}>
            {parseNewsBody(body ?? '').map((block, index) => (
              <Block key={index} block={block} />
            ))}
          </ScrollView>
          <View style={[styles.footer, { paddingBottom: bottom + spacing.l }]}>
            {cta_label && cta_route && (
              <Button icon="arrow-up-right" label={cta_label} onPress={() => follow(cta_route)} />
            )}
          </View>
        </View>
      </View>
    </Overlay>
  )
}

/**
 * Without a picture, the accent colour fills the head diagonally. With one, the picture fills it,
 * and a dark veil from top to bottom, 15 to 86 percent opaque, keeps the text at the lower end
 * readable.
 */
function Head({ item: { title, subtitle, category, image_url, accent_hex }, onClose }: Props) {
  // A missing or empty accent falls back to the app's own two colours. The tuple type matters,
  // since the gradient wants at least two colours and a plain array doesn't promise that.
  const ground = [
    toRgba(accent_hex || Colors.primary, 0.95),
    toRgba(accent_hex || Colors.primaryDark, 0.76),
  ] as const
  // Over a picture the veil is dark, so the text takes the inverse colour. Otherwise inkOn chooses
  // for the accent at the same two opacities as in `ground`: change them in both places together.
  const ink = image_url ? Colors.textInverse : inkOn(accent_hex || Colors.primary, [0.95, 0.76])
  const color = { color: ink }
  return (
    <View style={[styles.head, image_url ? styles.withPicture : undefined]}>
      {image_url && <Image source={image_url} contentFit="cover" style={StyleSheet.absoluteFill} />}
      <LinearGradient
        colors={image_url ? ['rgba(12, 12, 12, 0.15)', 'rgba(12, 12, 12, 0.86)'] : ground}
        start={{ x: 0, y: 0 }}
        end={{ x: image_url ? 0 : 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <Pressable label="Close" onPress={onClose} style={styles.close}>
        <Feather name="x" size={20} color={Colors.textPrimary} />
      </Pressable>
      <ThemedText type="caption" weight="700" style={[styles.category, color]}>
        {category || 'Update'}
      </ThemedText>
      <ThemedText role="heading" type="headline" style={color}>
        {title}
      </ThemedText>
      {subtitle && (
        <ThemedText type="body" style={color}>
          {subtitle}
        </ThemedText>
      )}
    </View>
  )
}

/**
 * Narrows the block step by step: lists are the ones with `items`, then come quotes and
 * paragraphs, and what remains is a heading. A new block type without `items` would end up as a
 * heading unless it gets a branch of its own.
 */
function Block({ block }: { block: NewsBodyBlock }) {
  // Numbers come from the place in the list, not from the text: "3. a" and "7. b" are shown as 1.
  // and 2.
  if ('items' in block) {
    return (
      <View role="list" style={styles.list}>
        {block.items.map((item, index) => (
          <View key={index} role="listitem" style={styles.item}>
            <ThemedText type="body">{block.type === 'ordered-list' ? `${index + 1}.` : '•'}</ThemedText>
            <ThemedText type="body" style={styles.itemText}>
              {item}
            </ThemedText>
          </View>
        ))}
      </View>
    )
  }
  if (block.type === 'quote') {
    return (
      <View style={styles.quote}>
        <ThemedText type="body" style={styles.quoted}>
          {block.text}
        </ThemedText>
      </View>
    )
  }
  if (block.type === 'paragraph') return <ThemedText type="body">{block.text}</ThemedText>
  // The block's type is also the name of its style, so heading1 to heading3 have to exist in the
  // styles below under exactly these names.
  return (
    <ThemedText role="heading" style={styles[block.type]}>
      {block.text}
    </ThemedText>
  )
}

/**
 * The sheet sits at the bottom and takes up to 92 percent of the height. The text may shrink but
 * not grow, and scrolls beyond 300 points, which leaves room for the head and the footer. The
 * head's top padding of 72 keeps its words below the close button, which is positioned absolutely
 * and takes no space itself.
 */
const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  sheet: {
    width: '100%',
    maxWidth: columnWidth,
    maxHeight: '92%',
    alignSelf: 'center',
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
    overflow: 'hidden',
    backgroundColor: Colors.modalBackground,
  },
  head: { gap: spacing.xs, padding: spacing.xl, paddingTop: 72, overflow: 'hidden' },
  withPicture: { minHeight: 220, justifyContent: 'flex-end' },
  close: {
    position: 'absolute',
    top: spacing.m,
    right: spacing.m,
    width: touchSize,
    height: touchSize,
    borderRadius: touchSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  category: { letterSpacing: 1, textTransform: 'uppercase' },
  body: { maxHeight: 300, flexGrow: 0, flexShrink: 1 },
  blocks: { gap: spacing.m, padding: spacing.xl },
  heading1: { fontSize: 26, lineHeight: 32, fontWeight: '700' },
  heading2: { fontSize: 22, lineHeight: 28, fontWeight: '700' },
  heading3: { fontSize: 18, lineHeight: 24, fontWeight: '700' },
  list: { gap: spacing.xs },
  item: { flexDirection: 'row', gap: spacing.s },
  itemText: { flex: 1 },
  quote: { paddingLeft: spacing.m, borderLeftWidth: 3, borderColor: Colors.primary },
  quoted: { fontStyle: 'italic', color: Colors.textSecondary },
  footer: { paddingHorizontal: spacing.xl, paddingTop: spacing.m },
})
