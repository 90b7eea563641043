/*
 * Draws a row of tabs with a pill behind them that slides as the pager moves. Each tab reports its
 * width once laid out, and from those widths the bar works out where the pill belongs for every
 * page. The pager's position then drives both the pill and the opacity of the labels through
 * animated styles, so neither waits for a render during a swipe. The active tab only selects the
 * text style and the selected state, and a press is handed to the parent, which moves the pager.
 */
import { type PropsWithChildren, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { getOverlayConfigFromColors } from '@/utils/page/overlay'
import { isFaded, type WallpaperStyle } from '@/utils/page/wallpaper'
import { PressableScale } from '../../../ui/buttons/pressable-scale'
import { Blur } from '../../../ui/surfaces/blur'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { useDefaultTemplateLayout } from './use-default-template-layout'

type Props<Key extends string> = {
  /**
   * The order must be that of the pager's pages, because position 1 of the pager is taken to mean
   * the second tab here.
   */
  tabs: { key: Key; label: string }[]
  activeTab: Key
  onTabPress(key: Key): void
  /** Can be read on the page behind the tabs. */
  color: string
  /** Of the pager, in pages. */
  scrollPosition: SharedValue<number>
  wallpaper: WallpaperStyle
}

/** The names of the sections. A pill follows the pager from one to the next. */
export function DefaultNavBar<Key extends string>({
  tabs,
  activeTab,
  onTabPress,
  color,
  scrollPosition,
  wallpaper,
}: Props<Key>) {
  const { width } = useWindowDimensions()
  const { colors, textStyles } = usePageLook()
  const { navPaddingBottom } = useDefaultTemplateLayout()
  // Filled by onLayout, one tab at a time. The update builds on the latest known widths, so tabs
  // that report in the same batch don't overwrite each other.
  const [tabWidths, setTabWidths] = useState<Partial<Record<Key, number>>>({})

  const { fontSize, lineHeight } = textStyles.buttonText
  // Four labels at full size are only shrunk on a narrow window, and text already smaller than 14
  // is left alone. The factor 13/14 turns a size of 14 into 13 and a line height of 20 into 19.
  const isTight = tabs.length === 4 && width < 380 && fontSize >= 14
  const shrink = (size: number) => (isTight ? Math.round((size * 13) / 14) : size)
  const size = { fontSize: shrink(fontSize), lineHeight: shrink(lineHeight) }

  // A page that fades is often neither light nor dark here.
  const fading = isFaded(wallpaper) ? 0.2 : 0.5

  const gap = width > 480 ? 24 : width < 370 ? 12 : 18
  const places = tabs.map((_, index) => index)
  // A tab without a width yet adds nothing, so this list is shorter than the tabs until all have
  // reported. Until then its indexes may not match the tabs, which is why the pill waits for
  // isMeasured.
  const measured = tabs.flatMap(({ key }) => tabWidths[key] ?? [])
  const isMeasured = measured.length === tabs.length
  // Added up, because a browser doesn't report that a tab has only moved.
  const lefts = measured.map(
    (_, index) => measured.slice(0, index).reduce((sum, before) => sum + before + gap, 0) - pillMargin,
  )
  // With tabs of 80 and 60 and a gap of 18, the pill starts at -4 or 94 and is 88 or 68 wide.
  // Half-way between the two pages it is at 45 and 78 wide.
  const widths = measured.map(tabWidth => tabWidth + 2 * pillMargin)
  const pill = useAnimatedStyle(() =>
    isMeasured
      ? {
          left: interpolate(scrollPosition.get(), places, lefts, 'clamp'),
          width: interpolate(scrollPosition.get(), places, widths, 'clamp'),
        }
      : { width: 0 },
  )

  // The pill comes before the tabs so that it lies behind their labels. It is centred on the tab
  // height: a line height of 20 gives a pill of 38 that starts at -5.
  return (
    <View style={[styles.bar, { paddingBottom: navPaddingBottom }]}>
      <View role="tablist" style={[styles.row, { gap }]}>
        <Animated.View
          testID="pill"
          style={[
            styles.pill,
            getOverlayConfigFromColors(colors, wallpaper),
            { height: size.lineHeight + 18, top: (tabHeight - size.lineHeight - 18) / 2 },
            pill,
          ]}
        >
          <Blur needsNoVeil intensity={20} />
        </Animated.View>
        {tabs.map(({ key, label }, index) => (
          <PressableScale
            key={key}
            role="tab"
            label={label}
            selected={key === activeTab}
            hitSlop={{ top: 8, bottom: 8 }}
            onPress={() => onTabPress(key)}
            onLayout={({ nativeEvent: { layout } }) =>
              setTabWidths(known => ({ ...known, [key]: layout.width }))
            }
            style={styles.tab}
          >
            {/* Keeps the width that the tab needs while it is open. */}
            <PageText
              aria-hidden
              type="buttonTextActive"
              allowFontScaling={false}
              style={[size, styles.measure]}
            >
              {label}
            </PageText>
            <TabLabel index={index} scrollPosition={scrollPosition} fading={fading}>
              <PageText
                type={key === activeTab ? 'buttonTextActive' : 'buttonText'}
                allowFontScaling={false}
                style={[size, { color }]}
              >
                {label}
              </PageText>
            </TabLabel>
          </PressableScale>
        ))}
      </View>
    </View>
  )
}

type LabelProps = PropsWithChildren<{
  index: number
  scrollPosition: SharedValue<number>
  /** How much the label fades while another tab is open, from 0 to 1. */
  fading: number
}>

/**
 * Fades by the distance from the pager's position, capped at one page. With a fading of 0.5 and
 * the pager at 0.25, the first label has an opacity of 0.875 and the second 0.625.
 */
function TabLabel({ index, scrollPosition, fading, children }: LabelProps) {
  const opacity = useAnimatedStyle(() => ({
    opacity: 1 - fading * Math.min(1, Math.abs(scrollPosition.get() - index)),
  }))
  return <Animated.View style={opacity}>{children}</Animated.View>
}

/**
 * Shared by the tab style and the sum that centres the pill, so both move together when it
 * changes.
 */
const tabHeight = 28
/** How far the pill reaches beyond its tab on either side. */
const pillMargin = 4

const styles = StyleSheet.create({
  bar: { paddingTop: 8, paddingHorizontal: 12 },
  row: { flexDirection: 'row', alignSelf: 'center' },
  pill: { position: 'absolute', borderRadius: 9, overflow: 'hidden' },
  tab: { height: tabHeight, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center' },
  measure: { height: 0, opacity: 0 },
})
