/*
 * Shows the product links as one section in a window onto the wallpaper. The links are filtered on
 * each render and handed to LinkList, which draws a pill for each through renderLink and gets the
 * reorder callback unchanged. No state is kept here, so a new order shows only once it comes back
 * through the props.
 */
import FontAwesome6 from '@expo/vector-icons/FontAwesome6'
import { StyleSheet, View } from 'react-native'
import type { ProfileLink } from '@/services/page/links'
import { LinkList } from '../../link-list'
import { usePageLook } from '../../look/page-look'
import { Block, type SectionProps } from './block'
import { SectionTitle, Words } from './texts'

/** Her links to products. Those to her profiles elsewhere stand on the cover. */
export function EditorialLinks({ links, onLinksReorder }: SectionProps) {
  // LinkList gets this shortened list, so the order it works with covers products alone and no
  // social links. With none left, the notice stands above an empty list.
  const products = links.filter(({ section }) => section === 'product')
  return (
    <Block ground="background" isWindow style={styles.links}>
      <SectionTitle id="links">LINKS</SectionTitle>
      {products.length === 0 && (
        <Words face="italic" style={styles.empty}>
          No links available at the moment
        </Words>
      )}
      <LinkList
        links={products}
        gap={8}
        onReorder={onLinksReorder}
        renderLink={link => <LinkPill {...link} />}
        dragScale={1.01}
      />
    </Block>
  )
}

/**
 * An empty or missing name gives way to the url. The blank box on the right makes up for most of
 * the asterisk on the left; without it the centred text would sit visibly right of the middle.
 */
function LinkPill({ name, url }: ProfileLink) {
  const { background, primary, secondary } = usePageLook().colors
  return (
    <View style={[styles.pill, { backgroundColor: background, borderColor: secondary }]}>
      <FontAwesome6 name="asterisk" size={18} color={primary} />
      <Words face="mediumItalic" numberOfLines={1} style={styles.name}>
        {name || url}
      </Words>
      <View style={styles.blank} />
    </View>
  )
}

const styles = StyleSheet.create({
  links: { gap: 32, paddingHorizontal: 16 },
  pill: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 24,
  },
  name: { flex: 1, fontSize: 16, textAlign: 'center' },
  blank: { width: 12 },
  empty: { fontSize: 16, textAlign: 'center', opacity: 0.8 },
})
