/*
 * Lists the menu in named groups, with a name and a price in each row. The raw lists are first
 * turned into groups of items with one common shape, so the rows need not know where an item came
 * from. A row with more to tell can be pressed to unfold it, and it keeps its own open state, so
 * several can be open at once. A menu without groups shows a short notice instead.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Pressable } from '../../../ui/buttons/pressable'
import { groupMenu } from '../../content/menu-groups'
import type { MenuItem } from '../../content/menu-items'
import { usePageLook } from '../../look/page-look'
import type { TemplateProps } from '../template-props'
import { Section, useGlow } from './surfaces'
import { Words } from './texts'

/** Her menu with its prices. */
export function GlamServices({ services, packages, memberships, addOns, menuSections }: TemplateProps) {
  const { primary } = usePageLook().colors
  const glow = useGlow()
  // The name of a group is also its key in the list below, so two groups must not share one.
  const groups = groupMenu({ services, packages, memberships, addOns, menuSections }, 'glam')
  return (
    <Section title="Pricing">
      {groups.length === 0 && (
        <Words alpha="99" style={styles.none}>
          No services added yet.
        </Words>
      )}
      <View style={styles.groups}>
        {groups.map(({ name, items }) => (
          <View key={name}>
            <View style={styles.row}>
              <Words role="heading" face="heading" color="primary" isSoft style={styles.groupName}>
                {name}
              </Words>
              <View style={[styles.line, glow, { backgroundColor: primary }]} />
            </View>
            {items.map(item => (
              <MenuRow key={item.key} item={item} />
            ))}
          </View>
        ))}
      </View>
    </Section>
  )
}

type RowProps = { item: MenuItem }

/** Something that clients can book or buy. What it says beyond its price unfolds when it is pressed. */
function MenuRow({ item }: RowProps) {
  // The state is set up before the early return below, because React needs the same hooks in the
  // same order on each render, even when an item gains or loses its details.
  const [isOpen, setOpen] = useState(false)
  const { name, price, description, duration, summary, includes } = item
  // The included items are spread into the list, so an empty `includes` adds nothing. The array
  // itself would count as true even when empty, and the row would open onto nothing.
  const hasDetails = [description, duration, summary, ...includes].some(Boolean)
  // Without details the heading stands alone, so the row does not offer a press that shows
  // nothing.
  if (!hasDetails) return <Heading item={item} />
  return (
    <View>
      <Pressable repeats label={[name, price].join(', ')} expanded={isOpen} onPress={() => setOpen(!isOpen)}>
        <Heading item={item} />
      </Pressable>
      {isOpen && <Details item={item} />}
    </View>
  )
}

/**
 * It looks the same inside a pressable row and on its own. The name takes the free width, which
 * keeps the prices aligned at the right edge.
 */
const Heading = ({ item: { name, price } }: RowProps) => (
  <View style={[styles.row, styles.heading]}>
    <Words face="thin" alpha="CC" style={styles.name}>
      {name}
    </Words>
    <Words face="medium" style={styles.price}>
      {price}
    </Words>
  </View>
)

function Details({ item: { kind, description, duration, summary, includes } }: RowProps) {
  const { secondary } = usePageLook().colors
  // With nothing included this is an empty string, which the filter below drops together with its
  // caption.
  const included = includes.map(({ name }) => name).join(', ')
  // A duration of "60 min", an empty summary and the included items "Cut" and "Gloss" give two
  // lines: "60 min" and "Included Services: Cut, Gloss". Each text is also the key of its line.
  const facts = [duration, summary, included && `Included Services: ${included}`].filter(Boolean)
  return (
    <View style={styles.details}>
      {description !== '' && (
        <Words alpha="CC" style={styles.description}>
          {description}
        </Words>
      )}
      {facts.map(fact => (
        <Words key={fact} face="thin" color="primary">
          {fact}
        </Words>
      ))}
      {kind === 'membership' && (
        <View style={[styles.subscribe, { backgroundColor: secondary }]}>
          <Words color="background">SUBSCRIBE</Words>
        </View>
      )}
    </View>
  )
}

/**
 * `row` serves both the group titles and the items, so a change to its gap moves both. The line
 * beside a title grows into the space left over and keeps at least 24 points beside a long name.
 */
const styles = StyleSheet.create({
  none: { textAlign: 'center' },
  groups: { gap: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  groupName: { flexShrink: 1, fontSize: 28, lineHeight: 40 },
  line: { flexGrow: 1, minWidth: 24, height: 2 },
  heading: { minHeight: 44, paddingVertical: 8 },
  // In a browser a long word would push the price off the page.
  name: { flex: 1, minWidth: 0, fontSize: 15, textTransform: 'uppercase' },
  price: { fontSize: 15 },
  details: { gap: 8, paddingBottom: 12 },
  description: { lineHeight: 19 },
  subscribe: { alignItems: 'center', paddingVertical: 12 },
})
