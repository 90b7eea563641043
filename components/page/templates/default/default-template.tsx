import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'
import { type SectionId, shownSections } from '../../content/sections'
import { FittedText } from '../../look/fitted-text'
import { Pager } from '../../pager'
import type { TemplateProps, TemplateRootProps } from '../template-props'
import { AboutTab } from './about-tab'
import { LinksTab } from './links-tab'
import { PortfolioTab } from './portfolio-tab'
import { PricingTab } from './pricing-tab'
import { useDefaultTemplateLayout } from './use-default-template-layout'

const sections = {
  portfolio: { label: 'Portfolio', Content: PortfolioTab },
  links: { label: 'Links', Content: LinksTab },
  pricing: { label: 'Pricing', Content: PricingTab },
  about: { label: 'About', Content: AboutTab },
}

/** Her page with a tab for each section, to press or to swipe. */
export function DefaultTemplate({ ref, activeCustomizationTab, ...props }: TemplateRootProps) {
  const layout = useDefaultTemplateLayout()
  const position = useSharedValue(0)
  const shown = shownSections(props, 'default')
  const [chosen, choose] = useState<SectionId>('portfolio')
  const page = Math.max(0, shown.indexOf(chosen))

  return (
    <View style={[styles.column, { maxWidth: layout.contentMaxWidth, paddingTop: layout.headerPaddingTop }]}>
      <FittedText role="heading" type="heading" minimumScale={0.7}>
        {props.fullName || props.username}
      </FittedText>
      <Pager
        pages={shown.map(id => ({ key: id, content: <Section id={id} {...props} /> }))}
        page={page}
        onPageSelected={place => {
          const id = shown[place]
          if (id) choose(id)
        }}
        position={position}
      />
    </View>
  )
}

function Section({ id, ...props }: TemplateProps & { id: SectionId }) {
  const { Content } = sections[id]
  return <Content {...props} />
}

const styles = StyleSheet.create({ column: { flex: 1, width: '100%', alignSelf: 'center' } })
