/*
 * Draws the bar that leads to the sections: a blur, a tinted ground over it and a row of words on
 * top. The show flags decide which words appear, and a press hands the section's id to the scroll
 * function taken from the surrounding page.
 */
import { StyleSheet, View } from 'react-native'
import { pickReadable } from '@/utils/page/overlay'
import { Pressable } from '../../../ui/buttons/pressable'
import { Blur } from '../../../ui/surfaces/blur'
import type { SectionId } from '../../content/sections'
import { usePageLook } from '../../look/page-look'
import { useScrollToSection } from '../../scrolling-page'
import type { TemplateProps } from '../template-props'
import { Words } from './texts'

type Props = Pick<TemplateProps, 'showPortfolio' | 'showLinks' | 'showPricing' | 'showAbout'>

/** The ways to the sections, in an order of their own. */
export function MinimalistNavBar({ showPortfolio, showLinks, showPricing, showAbout }: Props) {
  const scrollToSection = useScrollToSection()
  const { accent, background, secondary } = usePageLook().colors
  // Has to be a hex colour of six digits, since E0 is added to it below as its alpha: 224 of 255,
  // about 88 percent opaque.
  const ground = pickReadable(secondary, accent, background)
  // The order here is the order on screen, whatever order she gave the sections. A hidden entry
  // yields false, for which React draws nothing.
  const items: { id: SectionId; label: string; isShown: boolean }[] = [
    { id: 'pricing', label: 'Services', isShown: showPricing },
    { id: 'portfolio', label: 'Portfolio', isShown: showPortfolio },
    { id: 'links', label: 'Links', isShown: showLinks },
    { id: 'about', label: 'About', isShown: showAbout },
  ]
  return (
    <>
      <Blur intensity={20} />
      {/* So strong that the words can be read while the black or white bar for booking lies below. */}
      <View style={[styles.ground, { backgroundColor: `${ground}E0`, borderColor: secondary }]} />
      <View style={styles.row}>
        {items.map(
          ({ id, label, isShown }) =>
            isShown && (
              <Pressable key={id} label={label} onPress={() => scrollToSection(id)} style={styles.item}>
                <Words face="heading" style={styles.label}>
                  {label}
                </Words>
              </Pressable>
            ),
        )}
      </View>
    </>
  )
}

/**
 * Also handed to the scrolling page by the template, so the row and the page reckon with the same
 * height.
 */
export const navBarHeight = 44

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, borderBottomWidth: 1, pointerEvents: 'none' },
  row: { height: navBarHeight, flexDirection: 'row', justifyContent: 'center' },
  item: { justifyContent: 'center', paddingHorizontal: 12 },
  label: { fontSize: 12, letterSpacing: 0.05, textTransform: 'uppercase' },
})
