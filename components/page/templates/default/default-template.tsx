/*
 * Puts the page together: header, tab bar and a pager with one page for each section that is
 * shown. The id of the chosen section is the single source of truth; presses, finished swipes and
 * calls through the ref all set it, and the page index is derived from it. The pager's position is
 * a separate shared value that moves the pill, fades the labels and triggers the haptic ticks. On
 * a faded wallpaper, the colour of the words is chosen by how far down the window they stand.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { type SharedValue, useAnimatedReaction, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import { getFadeColor } from '@/utils/page/fade'
import { pickReadable } from '@/utils/page/overlay'
import { isFaded, type WallpaperStyle } from '@/utils/page/wallpaper'
import { playSelection } from '../../../ui/motion/haptics'
import { BarsOverPage } from '../../bars-over-page'
import { type SectionId, shownSections } from '../../content/sections'
import { PageLook, usePageLook } from '../../look/page-look'
import { Pager } from '../../pager'
import type { TemplateProps, TemplateRootProps } from '../template-props'
import { AboutTab } from './about-tab'
import { CreateOrviSiteButton } from './create-site-button'
import { DefaultNavBar } from './default-nav-bar'
import { DefaultProfileHeader } from './default-profile-header'
import { LinksTab } from './links-tab'
import { PortfolioTab } from './portfolio-tab'
import { PricingTab } from './pricing-tab'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/**
 * Each section id needs its tab label and its component here, because both the tab bar and the
 * pager pages look them up by id.
 */
const sections = {
  portfolio: { label: 'Portfolio', Content: PortfolioTab },
  links: { label: 'Links', Content: LinksTab },
  pricing: { label: 'Pricing', Content: PricingTab },
  about: { label: 'About', Content: AboutTab },
}

/** Her page with a tab for each section, to press or to swipe. */
export function DefaultTemplate({ ref, activeCustomizationTab, ...props }: TemplateRootProps) {
  const layout = useDefaultTemplateLayout()
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  // Then the header would leave no room for the sections, so it scrolls away.
  const isLow = height < 560
  const wallpaper: WallpaperStyle = {
    wallpaperType: props.wallpaperType,
    gradientStyle: props.gradientStyle ?? 'full',
  }
  // The tab bar asks for its colour at 120 points below the photo when there are social links and
  // at 94 otherwise, because the row of icons pushes it down.
  const colorAt = useColorAt(wallpaper)
  const hasSocialLinks = props.links.some(({ section }) => section === 'social')
  const shown = shownSections(props, 'default')
  // Kept as an id and not as an index, so the same section stays open when others before it appear
  // or disappear.
  const [chosen, choose] = useState<SectionId>('portfolio')
  // A section that isn't shown gives -1, which becomes the first page. With links and about shown
  // and portfolio chosen, the links page opens.
  const page = Math.max(0, shown.indexOf(chosen))
  const scrollPosition = useSharedValue(0)
  useTicks(scrollPosition, page)

  // Without a dependency list the handle is renewed on each render, so it searches the current
  // sections. "profile" leads to the portfolio, and a name that isn't shown changes nothing.
  useImperativeHandle(ref, () => ({
    scrollToSection(name) {
      const section = shown.find(id => id === (name === 'profile' ? 'portfolio' : name))
      if (section) choose(section)
    },
  }))

  // Clients see the invitation as part of the page. She only sees it while she decides on the sections.
  const invites = props.showCreateSite && (!props.isHers || activeCustomizationTab === 'sections')
  // Normally the column fills the window and the pager takes what the header leaves. In a low
  // window the column scrolls and has no fixed height to share out, so the pager gets its own: 400
  // points in a window of 500.
  return (
    <View style={styles.page}>
      <BarsOverPage bottom={invites ? layout.ctaBottom + layout.ctaHeight : 0}>
        <ScrollView
          scrollEnabled={isLow}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            styles.column,
            { maxWidth: layout.contentMaxWidth },
            !isLow && styles.whole,
          ]}
        >
          <Header {...props} wallpaper={wallpaper} />
          {shown.length > 1 && (
            <DefaultNavBar
              tabs={shown.map(key => ({ key, label: sections[key].label }))}
              activeTab={shown[page] ?? chosen}
              onTabPress={key => choose(key)}
              color={colorAt(hasSocialLinks ? 120 : 94)}
              scrollPosition={scrollPosition}
              wallpaper={wallpaper}
            />
          )}
          <View style={isLow ? { height: height - 100 } : styles.page}>
            <Pager
              pages={shown.map(key => ({ key, content: <Section id={key} {...props} /> }))}
              page={page}
              onPageSelected={place => {
                // The pager reports an index, which is turned back into an id. An index outside
                // the list is ignored.
                const section = shown[place]
                if (section) choose(section)
              }}
              position={scrollPosition}
            />
          </View>
        </ScrollView>
      </BarsOverPage>
      {/* The dock of the editor is out of sight while she decides. */}
      {invites && <CreateOrviSiteButton bottom={props.isHers ? 0 : bottom} />}
    </View>
  )
}

/**
 * Where a page fades, words may need another colour than at its upper edge. The returned function chooses it for a place
 * so many points below her photo.
 */
function useColorAt(wallpaper: WallpaperStyle) {
  const { height } = useWindowDimensions()
  const { headerPaddingTop, avatarSize, infoContainerMarginTop } = useDefaultTemplateLayout()
  const { colors } = usePageLook()
  // On a phone with a small top inset this is 96 + 126 + 14 = 236. A place 94 points below it in a
  // window of 800 is then at 330 / 800, or about 0.41 of the fade.
  const top = headerPaddingTop + avatarSize + infoContainerMarginTop
  return (below: number) =>
    isFaded(wallpaper)
      ? pickReadable(getFadeColor(colors, (top + below) / height), colors.primary)
      : colors.primary
}

function Header({ wallpaper, ...props }: TemplateProps & { wallpaper: WallpaperStyle }) {
  // Only primary is replaced, and only for the header. The tab bar and the sections keep the
  // page's own look.
  const { colors } = usePageLook()
  // Between her name and her job title.
  const primary = useColorAt(wallpaper)(35)
  return (
    <PageLook colors={{ ...colors, primary }} fontPairing={props.fontPairing}>
      <DefaultProfileHeader {...props} />
    </PageLook>
  )
}

function Section({ id, ...props }: TemplateProps & { id: SectionId }) {
  const { Content } = sections[id]
  return <Content {...props} />
}

/** Ticks each time a swipe passes half-way into another page. */
function useTicks(scrollPosition: SharedValue<number>, page: number) {
  // The page that last ticked or was last chosen. Being a ref, it changes without a render.
  const ticked = useRef(page)
  // A press changes the page before the pager has moved there, so its arrival finds the page
  // already noted and doesn't tick.
  useEffect(() => {
    ticked.current = page
  }, [page])
  const tick = (nearest: number) => {
    if (ticked.current === nearest) return
    ticked.current = nearest
    playSelection()
  }
  // Rounding changes the nearest page at the half-way point: 0.49 is still page 0 and 0.5 is page
  // 1. The first run has no previous value and stays silent. The reaction runs on the UI thread,
  // so the ref and the haptics are reached through scheduleOnRN.
  useAnimatedReaction(
    () => Math.round(scrollPosition.get()),
    (nearest, previous) => {
      if (previous !== null && nearest !== previous) scheduleOnRN(tick, nearest)
    },
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', alignSelf: 'center' },
  whole: { height: '100%' },
})
