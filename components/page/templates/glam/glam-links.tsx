/*
 * Draws the links as framed rows in a titled section. The links and the callback for a new order
 * go from the props straight to the list, which hands a link back to be drawn in its frame. No
 * order is kept here, so a moved row depends on whoever owns the links.
 */
import { StyleSheet, View } from 'react-native'
import type { ProfileLink } from '@/services/page/links'
import { LinkList } from '../../link-list'
import { usePageLook } from '../../look/page-look'
import type { TemplateProps } from '../template-props'
import { Section, useGlow } from './surfaces'
import { Words } from './texts'

/** All her links, those to her profiles elsewhere included. */
export function GlamLinks({ links, onLinksReorder }: TemplateProps) {
  // The digits 66 are put behind this colour as its alpha, about 40 per cent, so it has to be a
  // hex colour of six digits.
  const { accent } = usePageLook().colors
  return (
    <Section title="Links">
      <LinkList
        links={links}
        gap={12}
        onReorder={onLinksReorder}
        renderLink={link => <LinkFrame {...link} />}
        dragStyle={{ boxShadow: `0 0 5px ${accent}66` }}
      />
    </Section>
  )
}

/**
 * A link with an empty name shows its address instead, so the frame still has something to read.
 */
function LinkFrame({ name, url }: ProfileLink) {
  const { background, primary } = usePageLook().colors
  const glow = useGlow()
  return (
    <View style={[styles.link, glow, { borderColor: primary, backgroundColor: background }]}>
      <Words face="thin" alpha="CC" style={styles.name}>
        {name || url}
      </Words>
    </View>
  )
}

const styles = StyleSheet.create({
  link: {
    minHeight: 48,
    justifyContent: 'center',
    borderWidth: 2,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  name: { fontSize: 15, textAlign: 'center', textTransform: 'uppercase' },
})
