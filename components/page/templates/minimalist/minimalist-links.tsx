/*
 * Draws the links section: a title and a list that asks back for the look of each row. LinkList
 * gets the reorder callback as it came, so without one nothing is passed on for dragging.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import type { ProfileLink } from '@/services/page/links'
import { LinkList } from '../../link-list'
import { usePageLook } from '../../look/page-look'
import type { TemplateProps } from '../template-props'
import { Divider, RowText, SectionTitle } from './texts'

/** All her links, those to her profiles elsewhere included. */
export const MinimalistLinks = ({ links, onLinksReorder }: TemplateProps) => (
  <View>
    <SectionTitle>Links</SectionTitle>
    <LinkList
      links={links}
      onReorder={onLinksReorder}
      renderLink={link => <LinkRow {...link} />}
      dragScale={1.01}
    />
  </View>
)

/**
 * `||` treats an empty name like a missing one, so such a link shows its address instead.
 */
function LinkRow({ name, url }: ProfileLink) {
  const { primary } = usePageLook().colors
  return (
    <>
      <View style={styles.row}>
        <RowText style={styles.name}>{name || url}</RowText>
        <Feather name="arrow-up-right" size={16} color={primary} />
      </View>
      <Divider />
    </>
  )
}

/**
 * The row has a least height, not a fixed one, so a name that wraps makes it taller.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 8 },
  // In a browser a long address would push the arrow off the page.
  name: { flex: 1, minWidth: 0 },
})
