/*
 * Puts the page together: the cover, then the shown sections in their order, all inside one
 * ScrollingPage. Scrolling feeds a single flag, whether the cover is gone, and that flag shows the
 * nav bar. The first entry of the section order decides how the cover ends and whether a section
 * joins it.
 */
import { type ComponentType, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { type SectionId, shownSections } from '../../content/sections'
import { ScrollingPage } from '../../scrolling-page'
import type { TemplateRootProps } from '../template-props'
import type { SectionProps } from './block'
import { EditorialAbout } from './editorial-about'
import { EditorialLinks } from './editorial-links'
import { EditorialNavBar, navBarHeight } from './editorial-nav-bar'
import { EditorialPortfolio } from './editorial-portfolio'
import { EditorialProfileHeader } from './editorial-profile-header'
import { EditorialServices } from './editorial-services'

/**
 * Typed as a Record, so a new section id won't compile until it has a component here.
 */
const sections: Record<SectionId, ComponentType<SectionProps>> = {
  portfolio: EditorialPortfolio,
  links: EditorialLinks,
  pricing: EditorialServices,
  about: EditorialAbout,
}

/** Her page as a magazine: a cover with her name, then cards with windows onto the wallpaper. */
export function EditorialTemplate({ ref, activeCustomizationTab: _, ...props }: TemplateRootProps) {
  // Set on each scroll report, but React renders anew only when the answer changes, on crossing
  // 700.
  const [isCoverGone, setCoverGone] = useState(false)
  const [first] = props.sectionOrder
  return (
    <ScrollingPage
      ref={ref}
      navBar={<EditorialNavBar {...props} isVisible={isCoverGone} />}
      navBarHeight={navBarHeight}
      contentTop={82}
      isBelowNavBar
      onScroll={distance => setCoverGone(distance > 700)}
    >
      <View style={[styles.header, first === 'links' && styles.apart]}>
        <EditorialProfileHeader {...props} showBottomRounded={first === 'links'} />
      </View>
      {shownSections(props, 'editorial').map(id => {
        // Needs its capital letter, or JSX would take it for a built-in element.
        const Section = sections[id]
        return (
          <View key={id} style={[styles.section, id !== first && styles.later]}>
            <Section {...props} isFirstSection={id === first} />
          </View>
        )
      })}
    </ScrollingPage>
  )
}

/**
 * A first section gets no padding above, so it touches the cover, except for links, which begin
 * with a window and are set 40 apart. Between two later sections there are 24 + 24 = 48.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 16 },
  apart: { paddingBottom: 40 },
  section: { paddingBottom: 24 },
  later: { paddingTop: 24 },
})
