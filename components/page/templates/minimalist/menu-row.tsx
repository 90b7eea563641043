/*
 * Draws one row of the menu, with a divider under it, which unfolds when the item has more to
 * tell. `MenuRow` decides whether there are details and keeps the open state; the heading only
 * shows that state through its mark. The details then depend on the kind of item: a package lists
 * what it includes, a membership names it in one line. Small texts share a helper that shrinks a
 * leading plus.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Pressable } from '../../../ui/buttons/pressable'
import type { MenuItem } from '../../content/menu-items'
import { usePageLook } from '../../look/page-look'
import { useFluidSize } from '../../look/use-fluid-size'
import { Divider, RowText, Words } from './texts'

/**
 * The heading and the details take the same whole item, so a new field of it is at hand in both.
 */
type Props = { item: MenuItem }

/** Something that clients can book or buy. What it says beyond its price unfolds when it is pressed. */
export function MenuRow({ item }: Props) {
  // The state outlives a change of the item. If its details vanish while the row is open, the
  // extra check of `hasDetails` below keeps an empty block from being drawn.
  const [isOpen, setOpen] = useState(false)
  // Empty parts are filtered out of the label, so "Cut" with no summary and a price of "$40"
  // becomes "Cut, $40" without a double comma.
  const { kind, name, price, summary, description, duration, includes } = item
  // The summary does not count, since the heading already shows it. A duration alone makes only an
  // add-on open; that of a service appears once a description or included items open the row.
  const hasDetails = description !== '' || includes.length > 0 || (kind === 'addOn' && duration !== '')
  return (
    <View>
      {hasDetails ? (
        <Pressable
          repeats
          label={[name, summary, price].filter(Boolean).join(', ')}
          expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        >
          <Heading item={item} mark={isOpen ? 'open' : 'closed'} />
        </Pressable>
      ) : (
        <Heading item={item} />
      )}
      {isOpen && hasDetails && <Details item={item} />}
      <Divider />
    </View>
  )
}

/**
 * Without `mark` the row has nothing to unfold and no plus is drawn. When open, the plus is turned
 * by 45 degrees and looks like a cross. It is hidden from screen readers, as the pressable around
 * it already carries the open state.
 */
function Heading({ item: { name, price, summary }, mark }: Props & { mark?: 'open' | 'closed' }) {
  // The mark has this colour at CC, 80 per cent, and an opacity of 0.5 on top, so it ends at about
  // 40 per cent.
  const { secondary } = usePageLook().colors
  return (
    <View style={styles.heading}>
      <View style={styles.row}>
        <View style={styles.name}>
          <RowText style={styles.shrinking}>{name}</RowText>
          {mark && (
            <Text
              aria-hidden
              allowFontScaling={false}
              style={[styles.mark, { color: `${secondary}CC` }, mark === 'open' && styles.turned]}
            >
              +
            </Text>
          )}
        </View>
        <RowText style={styles.price}>
          <WithSmallPlus text={price} />
        </RowText>
      </View>
      {summary !== '' && <SmallText text={summary} />}
    </View>
  )
}

function Details({ item: { kind, description, duration, includes } }: Props) {
  const { secondary } = usePageLook().colors
  // The hook is called once up here and returns a function, so sizes can be worked out in the
  // conditional parts below, where a hook must not be called.
  const sized = useFluidSize()
  const descriptionStyle = { fontSize: sized(0.03, 12, 14), lineHeight: 18, color: `${secondary}CC` }
  // A package gives each name its own line, with its place as the key, so the same service may be
  // included twice. A membership joins the names with commas.
  const names = includes.map(({ name }) => name)
  return (
    <View style={styles.details}>
      {description !== '' && <Words style={descriptionStyle}>{description}</Words>}
      {(kind === 'service' || kind === 'addOn') && duration !== '' && <SmallText text={duration} />}
      {kind === 'package' && names.length > 0 && (
        <View>
          <Words style={[styles.capitals, { fontSize: sized(0.028, 11, 13) }]}>Includes:</Words>
          {names.map((name, place) => (
            <View key={place} style={styles.included}>
              <Feather name="arrow-up-right" size={12} color={`${secondary}CC`} />
              <SmallText text={name} />
            </View>
          ))}
        </View>
      )}
      {kind === 'membership' && names.length > 0 && (
        <Words style={descriptionStyle}>Included: {names.join(',  ')}</Words>
      )}
      {kind === 'membership' && (
        <View style={[styles.subscribe, { backgroundColor: secondary }]}>
          <Words
            color="background"
            style={[styles.capitals, { fontSize: sized(0.03, 11, 13), letterSpacing: 1 }]}
          >
            Subscribe
          </Words>
        </View>
      )}
    </View>
  )
}

/**
 * A text such as "+$15" is split into a plus of 12 points and "$15" in the size worked out here; a
 * text without a plus in front stays whole.
 */
function SmallText({ text }: { text: string }) {
  const fontSize = useFluidSize()(0.028, 11, 13)
  // The alpha 99 is 60 per cent, and the style adds an opacity of 0.7, so the text ends at about
  // 42 per cent. Changing either one shifts the result.
  const { primary } = usePageLook().colors
  return (
    <Words style={[styles.small, { fontSize, color: `${primary}99` }]}>
      <WithSmallPlus text={text} />
    </Words>
  )
}

/** The plus before an add-on's price and duration is no larger than the one that opens a row. */
const WithSmallPlus = ({ text }: { text: string }) =>
  text.startsWith('+') ? (
    <>
      <Text style={styles.plus}>+</Text>
      {text.slice(1)}
    </>
  ) : (
    text
  )

/**
 * `mark` and `plus` are both 12 points, which keeps the two plus signs equal, so they have to
 * change together.
 */
const styles = StyleSheet.create({
  heading: { minHeight: 48, justifyContent: 'center', paddingVertical: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  // In a browser a long word would run into the price.
  shrinking: { flexShrink: 1, minWidth: 0 },
  price: { textTransform: 'none' },
  mark: { fontSize: 12, opacity: 0.5 },
  turned: { transform: [{ rotate: '45deg' }] },
  plus: { fontSize: 12 },
  details: { gap: 8, paddingBottom: 12 },
  small: { opacity: 0.7 },
  capitals: { textTransform: 'uppercase' },
  included: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  subscribe: { alignItems: 'center', paddingVertical: 12 },
})
