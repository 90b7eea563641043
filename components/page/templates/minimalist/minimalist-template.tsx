/*
 * Puts the whole page together: navigation bar, header and sections inside one scrolling page. The
 * same props go to the bar, the header and the section list, which picks the components from the
 * table below. `ref` is taken out first and given to the scrolling page alone.
 */
import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import type { SectionId } from '../../content/sections'
import { ScrollingPage } from '../../scrolling-page'
import { SectionList } from '../section-list'
import type { TemplateProps, TemplateRootProps } from '../template-props'
import { MinimalistAbout } from './minimalist-about'
import { MinimalistLinks } from './minimalist-links'
import { MinimalistNavBar, navBarHeight } from './minimalist-nav-bar'
import { MinimalistPortfolio } from './minimalist-portfolio'
import { MinimalistProfileHeader } from './minimalist-profile-header'
import { MinimalistServices } from './minimalist-services'

/**
 * The Record type demands a component for each section id, so a new id fails to compile until it
 * has one here.
 */
const sections: Record<SectionId, ComponentType<TemplateProps>> = {
  portfolio: MinimalistPortfolio,
  links: MinimalistLinks,
  pricing: MinimalistServices,
  about: MinimalistAbout,
}

/** Her page as plain rows under very large words. */
export function MinimalistTemplate({ ref, ...props }: TemplateRootProps) {
  return (
    <ScrollingPage
      ref={ref}
      navBar={<MinimalistNavBar {...props} />}
      navBarHeight={navBarHeight}
      contentTop={76}
    >
      <MinimalistProfileHeader {...props} />
      <View style={styles.sections}>
        <SectionList template="minimalist" sections={sections} page={props} />
      </View>
    </ScrollingPage>
  )
}

/**
 * The portfolio subtracts this horizontal padding, 2 * 20, when it sizes its tiles. Change both
 * together.
 */
const styles = StyleSheet.create({ sections: { gap: 48, paddingTop: 40, paddingHorizontal: 20 } })
