/*
 * Shows one of four sections on a scrolling page, with a bar of tabs lying over it. The section is
 * first taken from `tab` and later follows both presses and a changed `tab`. A section is
 * unmounted when left, so whatever must outlive it, such as the help request and the help mode, is
 * kept here and passed down. Scroll events go on to the tabs through a ref, since these lie
 * outside the scroll view.
 */
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing } from '@/constants/layout'
import { FilterTabsComponent, type FilterTabsHandle } from '../ui/lists/filter-tabs'
import { playMediumImpact } from '../ui/motion/haptics'
import { FaqSection } from './faq-section'
import { GetHelp, type HelpMode } from './get-help'
import { HowToSection } from './how-to-section'
import { NewsSection } from './news-section'
import { useHelpRequest } from './use-help-request'

/**
 * `as const` keeps the keys literal, and `Section` is derived from them. A new entry also needs
 * its own branch in the render, or its tab opens an empty page.
 */
const sections = [
  { key: 'features', label: 'News' },
  { key: 'howto', label: "How To's" },
  { key: 'faq', label: 'FAQs' },
  { key: 'help', label: 'Get Help' },
] as const

type Section = (typeof sections)[number]['key']

/** The tab that an address names, or the news if it names none. */
function deriveSection(tab: string | string[] | undefined): Section {
  // Takes the first value if there are several and ignores case: "FAQ" gives "faq", and ["help",
  // "faq"] gives "help".
  const name = [tab].flat()[0]?.toLowerCase()
  return sections.find(({ key }) => key === name)?.key ?? 'features'
}

/** The help centre: news, guides and ways to get help. */
export function NewFeaturesScreen({ tab }: { tab?: string | string[] }) {
  const wanted = deriveSection(tab)
  const [section, setSection] = useState(wanted)
  // Never goes back to false, so news that is opened again during the same visit gets `isTyped` as
  // false.
  const [hasLeftNews, setHasLeftNews] = useState(false)
  const [openQuestions, setOpenQuestions] = useState<number[]>([])
  const [helpMode, setHelpMode] = useState<HelpMode>('chat')
  const request = useHelpRequest()

  const page = useRef<KeyboardAwareScrollViewRef>(null)
  const tabs = useRef<FilterTabsHandle>(null)
  const headerHeight = useHeaderHeight()
  const { bottom } = useSafeAreaInsets()
  const { height } = useWindowDimensions()

  const scrollToTop = () => page.current?.scrollTo({ y: 0 })
  // Shared by presses and address changes. Showing the FAQs closes all questions, even when they
  // are the current section.
  const show = (next: Section) => {
    if (section === 'features' && next !== section) setHasLeftNews(true)
    if (next === 'faq') setOpenQuestions([])
    setSection(next)
  }
  const navigateToSection = (next: Section) => {
    playMediumImpact()
    show(next)
    scrollToTop()
  }
  // The address may change while the screen is open.
  const [followed, setFollowed] = useState(wanted)
  // Setting state while rendering makes React render again before anything of the old section is
  // shown, and updating `followed` ends the loop. A press leaves `wanted` alone, so it is not
  // undone: with "faq" in the address she can go to the guides and stay there until the address
  // changes.
  if (wanted !== followed) {
    setFollowed(wanted)
    if (wanted !== section) show(wanted)
  }
  // The ref may only be used after rendering, so the scroll waits for an effect.
  useEffect(() => page.current?.scrollTo({ y: 0 }), [followed])

  // Help is fitted to the window: a height of 874 with an inset of 34 leaves 874 - 34 - 174 = 666
  // as `room`. The inset is already taken off there, so the page adds no bottom padding.
  const isHelp = section === 'help'
  return (
    <>
      {/* When the keyboard focus reaches the hidden tabs, scroll up so that they show. */}
      <View onFocus={scrollToTop} style={[styles.tabs, { top: headerHeight + spacing.s }]}>
        <FilterTabsComponent
          ref={tabs}
          variant="segmented"
          enableScrollHide
          items={[...sections]}
          activeKey={section}
          onChange={navigateToSection}
          backgroundColor={Colors.backgroundSecondary}
          itemStyle={styles.tab}
        />
      </View>
      <KeyboardAwareScrollView
        ref={page}
        bottomOffset={spacing.xl}
        keyboardShouldPersistTaps="handled"
        bounces={!isHelp}
        overScrollMode={isHelp ? 'never' : 'auto'}
        scrollEventThrottle={16}
        onScroll={event => tabs.current?.handleScroll(event)}
        contentContainerStyle={{ paddingTop: contentTop, paddingBottom: isHelp ? 0 : bottom + spacing.l }}
      >
        <Animated.View style={[styles.content, growing]}>
          {section === 'features' && <NewsSection isTyped={!hasLeftNews} />}
          {section === 'howto' && <HowToSection />}
          {section === 'faq' && <FaqSection open={openQuestions} onChange={setOpenQuestions} />}
          {isHelp && (
            <GetHelp
              mode={helpMode}
              onChangeMode={setHelpMode}
              request={request}
              room={height - bottom - contentTop}
            />
          )}
        </Animated.View>
      </KeyboardAwareScrollView>
    </>
  )
}

/** Leaves room for the header and the tabs, which lie over the page. */
const contentTop = 174

/**
 * Plays when the screen is mounted. The animated view stays in place when the section changes, so
 * it does not play again.
 */
const growing = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.95 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 500,
} as const

/**
 * `box-none` lets touches beside the tabs through to the page beneath.
 */
const styles = StyleSheet.create({
  content: {
    ...column,
    paddingHorizontal: spacing.l,
  },
  tabs: { position: 'absolute', zIndex: 1, left: spacing.l, right: spacing.l, pointerEvents: 'box-none' },
  // Short names make room for long ones, which would otherwise be cut off when text is large.
  tab: { flexBasis: 'auto' },
})
