/*
 * Lays out one item of the menu: name and price side by side, then whatever else there is to say.
 * Empty parts are left out instead of leaving gaps, and the kind of item decides the rest:
 * packages introduce what they include, and memberships end with a filled band. EditorialServices
 * uses it alike for a group and for the whole menu.
 */
import { StyleSheet, View } from 'react-native'
import { pickReadable } from '@/utils/page/overlay'
import type { MenuItem } from '../../content/menu-items'
import { usePageLook } from '../../look/page-look'
import { Words } from './texts'

/** Something that clients can book or buy, with all that she says about it. */
export function MenuRow({ item }: { item: MenuItem }) {
  const { kind, name, price, varies, summary, duration, description, includes } = item
  const { primary, secondary } = usePageLook().colors
  // The summary wins and the duration stands in when it is empty. If both are empty this is '' and
  // no line is drawn. The test is against '', as with the description, so a null would count as
  // text.
  const details = summary || duration
  // Joined into one text further down, with wider spaces between the names of a package.
  // "Includes:" is nested in that same text, so the names run on after it in the same line.
  const names = includes.map(one => one.name)
  return (
    <View style={[styles.row, { borderColor: `${primary}1A` }]}>
      <View style={styles.heading}>
        <View style={styles.name}>
          <Words face="mediumItalic" style={styles.nameText}>
            {name}
          </Words>
          {details !== '' && (
            <Words color="secondary" style={styles.small}>
              {details}
            </Words>
          )}
        </View>
        <View style={styles.price}>
          <Words face="heading" style={styles.priceText}>
            {price}
          </Words>
          {varies && (
            <Words face="italic" style={styles.small}>
              varies
            </Words>
          )}
        </View>
      </View>
      {description !== '' && (
        <Words color="secondary" style={styles.description}>
          {description}
        </Words>
      )}
      {names.length > 0 && (
        <Words color="secondary" style={styles.small}>
          {kind === 'package' && <Words face="mediumItalic">Includes: </Words>}
          {names.join(kind === 'package' ? ',   ' : ',  ')}
        </Words>
      )}
      {kind === 'membership' && (
        <View style={[styles.subscribe, { backgroundColor: primary }]}>
          <Words style={[styles.subscribeText, { color: pickReadable(primary, secondary) }]}>Subscribe</Words>
        </View>
      )}
    </View>
  )
}

/**
 * The name takes the room that the price leaves, so a long name wraps instead of pushing the price
 * out.
 */
const styles = StyleSheet.create({
  row: { gap: 8, paddingBottom: 16, borderBottomWidth: 1 },
  heading: { flexDirection: 'row', gap: 16 },
  name: { flex: 1, gap: 2 },
  nameText: { fontSize: 16 },
  price: { alignItems: 'flex-end' },
  priceText: { fontSize: 20 },
  small: { fontSize: 14 },
  description: { fontSize: 14, lineHeight: 20, opacity: 0.9 },
  subscribe: { alignItems: 'center', paddingVertical: 12 },
  subscribeText: { fontSize: 14, letterSpacing: 1, textTransform: 'uppercase' },
})
