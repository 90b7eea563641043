/*
 * Shows the product links as a list of cards that can be reordered, with a prompt above it when
 * there are none. The tab only filters and lays out; the new order goes straight to the handler
 * from the template's props.
 */
import { StyleSheet, View } from 'react-native'
import type { ProfileLink } from '@/services/page/links'
import { LinkList } from '../../link-list'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { LinksEmptyState } from '../../prompts/section-prompts'
import type { TemplateProps } from '../template-props'
import { SectionScroll } from './cards'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/** Her links to products. Those to her profiles elsewhere stand at the top of the page. */
export function LinksTab({ links, onLinksReorder }: TemplateProps) {
  // One value spaces both the children of the scroll view and the cards in the list.
  const { cardMarginBottom: gap, linksPaddingBottom } = useDefaultTemplateLayout()
  // The list, and so its reordering, only gets these links. Social links are not part of it.
  const products = links.filter(({ section }) => section === 'product')
  return (
    <SectionScroll style={{ gap, paddingTop: 4, paddingHorizontal: 16, paddingBottom: linksPaddingBottom }}>
      {products.length === 0 && <LinksEmptyState />}
      <LinkList
        links={products}
        gap={gap}
        onReorder={onLinksReorder}
        renderLink={link => <LinkCard {...link} />}
        dragStyle={styles.dragged}
      />
    </SectionScroll>
  )
}

/**
 * An empty name falls back to the address, so a card has something to show. The height is a
 * minimum, which lets a long name wrap and the card grow.
 */
function LinkCard({ name, url }: ProfileLink) {
  const { linkHeight, linkPaddingHorizontal, cardRadius } = useDefaultTemplateLayout()
  const { accent } = usePageLook().colors
  return (
    <View
      style={[
        styles.link,
        {
          minHeight: linkHeight,
          paddingHorizontal: linkPaddingHorizontal,
          borderRadius: cardRadius,
          backgroundColor: accent,
        },
      ]}
    >
      <PageText type="cardTitle" color="secondary" allowFontScaling={false} style={styles.name}>
        {name || url}
      </PageText>
    </View>
  )
}

/**
 * The shadow is handed to the list as its drag style and isn't part of the card itself.
 */
const styles = StyleSheet.create({
  link: { justifyContent: 'center', paddingVertical: 8 },
  name: { textAlign: 'center' },
  dragged: { boxShadow: '0 2px 8px rgba(0, 0, 0, 0.08)' },
})
