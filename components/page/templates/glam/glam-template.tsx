/*
 * Puts the page together: a navigation bar, the header, and below it the sections. The same props
 * go to the header and, through the section list, to the sections.
 */
import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import type { SectionId } from '../../content/sections'
import { ScrollingPage } from '../../scrolling-page'
import { SectionList } from '../section-list'
import type { TemplateProps, TemplateRootProps } from '../template-props'
import { GlamAbout } from './glam-about'
import { GlamLinks } from './glam-links'
import { GlamNavBar, navBarHeight } from './glam-nav-bar'
import { GlamPortfolio } from './glam-portfolio'
import { GlamProfileHeader } from './glam-profile-header'
import { GlamServices } from './glam-services'

/**
 * The record type asks for a component for each section id, so a new id does not compile until it
 * has one here.
 */
const sections: Record<SectionId, ComponentType<TemplateProps>> = {
  portfolio: GlamPortfolio,
  links: GlamLinks,
  pricing: GlamServices,
  about: GlamAbout,
}

/** Her page in glowing frames, under a word in neon light. */
export function GlamTemplate({ ref, activeCustomizationTab: _, ...props }: TemplateRootProps) {
  // The ref goes to the scrolling page alone, and the customization tab is taken out above, so
  // neither is in the props handed on.
  return (
    <ScrollingPage
      ref={ref}
      navBar={<GlamNavBar username={props.username} />}
      navBarHeight={navBarHeight}
      contentTop={76}
    >
      <GlamProfileHeader {...props} />
      <View style={styles.sections}>
        <SectionList template="glam" sections={sections} page={props} />
      </View>
    </ScrollingPage>
  )
}

const styles = StyleSheet.create({ sections: { gap: 24 } })
