/*
 * Draws the news tab: an introduction, the affiliate card and then the news, or a card that says
 * why there is none. useNews supplies the items and the unread count, and tapping a card opens
 * that item in NewsDetail and marks it as read. The introduction can type itself, driven by one
 * counter that runs through the title and on into the subtitle.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { NewsFeedItem } from '@/services/help/news'
import { playMediumImpact } from '../ui/motion/haptics'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { AffiliateCard } from './affiliate-card'
import { NewsCard } from './news-card'
import { NewsDetail } from './news-detail'
import { SectionIntro } from './section-intro'
import { useNews } from './use-news'

/**
 * Both texts stand outside the components because their lengths set the pace of the typing and
 * decide where the subtitle starts.
 */
const title = 'Orvi Newsroom'
const subtitle = 'Feature rollouts, and app updates in one place.'

type Props = {
  /** Whether the title types itself letter by letter, as on the first visit. */
  isTyped: boolean
}

/** News about the app, newest first. */
export function NewsSection({ isTyped }: Props) {
  // `items` is undefined until a first load succeeds, and is checked before `error`. If a later
  // refresh fails, the items already there therefore stay on screen instead of giving way to the
  // error card.
  const { items, unread, error, refetch, markAsRead } = useNews()
  // Holds the item itself rather than its id, so the open sheet doesn't depend on the item still
  // being in the list after a refresh.
  const [open, setOpen] = useState<NewsFeedItem>()
  const openItem = (item: NewsFeedItem) => {
    playMediumImpact()
    setOpen(item)
    markAsRead(item)
  }

  return (
    <View style={styles.section}>
      <Intro isTyped={isTyped} count={items?.length} unread={unread} />
      <AffiliateCard />
      {items?.map((item, index) => (
        <NewsCard key={item.id} item={item} index={index} onPress={() => openItem(item)} />
      ))}
      {items?.length === 0 && (
        <View style={styles.card}>
          <EmptyState
            icon="bell"
            title="No updates yet"
            text="New updates will appear here once they are published."
          />
        </View>
      )}
      {!items && error && (
        <View style={styles.card}>
          <LoadFailed title="The news could not be loaded" error={error} onRetry={refetch} />
        </View>
      )}
      {!items && !error && <LoadingCards />}
      {open && <NewsDetail item={open} onClose={() => setOpen(undefined)} />}
    </View>
  )
}

/** `count` is undefined until the news has loaded. */
function Intro({ isTyped, count, unread }: Props & { count?: number; unread: number }) {
  // One counter serves both texts. The title has 13 letters, so at 20 it is complete and the
  // subtitle shows 20 - 13 = 7 letters, "Feature". At 5 the subtitle gets -8, which Typed raises
  // to 0, because slice would count a negative number from the end.
  const letters = useTyping(isTyped)
  return (
    <SectionIntro
      kicker="NEWS"
      title={<Typed text={title} letters={letters} />}
      subtitle={<Typed text={subtitle} letters={letters - title.length} />}
      meta={count === undefined ? undefined : `${count} updates • Tap a card to open`}
      note={unread > 0 ? `${unread > 99 ? '99+' : unread} new update${unread === 1 ? '' : 's'}` : undefined}
    />
  )
}

/** How many letters of the title and subtitle have been typed so far. */
function useTyping(isTyped: boolean): number {
  const all = title.length + subtitle.length
  // `isTyped` only matters on the first render; changing it later neither starts nor stops the
  // typing.
  const [letters, setLetters] = useState(isTyped ? 0 : all)
  useEffect(() => {
    // Each run sets a timer for a single letter, and the new count starts the next run. The 13
    // letters of the title take 28 ms each and the 47 of the subtitle 15 ms, about 1.1 seconds in
    // all.
    if (letters >= all) return
    const timer = setTimeout(() => setLetters(letters + 1), letters < title.length ? 28 : 15)
    // Stops the pending letter when the section goes away in the middle of typing.
    return () => clearTimeout(timer)
  }, [letters, all])
  return letters
}

/** The rest of the text is there but invisible: nothing moves as it appears, and a screen reader says all of it. */
const Typed = ({ text, letters }: { text: string; letters: number }) => (
  <>
    {text.slice(0, Math.max(0, letters))}
    <Text style={styles.toCome}>{text.slice(Math.max(0, letters))}</Text>
  </>
)

/**
 * Three grey cards in place of the news. The role and label tell a screen reader that something is
 * loading, which the empty shapes alone would not.
 */
const LoadingCards = () => (
  <View role="progressbar" aria-label="Loading" style={styles.section}>
    {[1, 2, 3].map(card => (
      <View key={card} style={[styles.card, styles.placeholder]} />
    ))}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: spacing.m },
  card: { borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  placeholder: { height: 168 },
  toCome: { opacity: 0 },
})
