/*
 * Draws one entry as a card with its name, detail and price, and with more below them while it is
 * open. The section above decides whether it is open, and the card just reports presses. What it
 * needs from the whole menu comes from the list context, and so does the function that opens the
 * options. The row and the options button both pass a long press on to the list, so a drag can
 * start on either of them.
 */
import Feather from '@expo/vector-icons/Feather'
import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { AddOnRecord, PackageRecord } from '@/services/menu/menu'
import type { MenuBlock } from '@/services/menu/sections'
import type { MenuEntry } from '@/services/menu/whole-menu'
import { formatMoney, fromDollars } from '@/utils/money'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { editorOf } from '../menu-forms'
import { entryText } from './entry-text'
import { useListContext } from './list-context'

type Props = {
  type: MenuBlock['type']
  entry: MenuEntry
  isOpen: boolean
  onPress(): void
  onLongPressDrag(): void
}

/** One entry of the menu. Pressing it shows the details. */
export function MenuCard({ type, entry, isOpen, onPress, onLongPressDrag }: Props) {
  const { isStudent, addOns, addOnIds, showOptions } = useListContext()
  // The services are those of her school. Packages and memberships are her own.
  const isFixed = isStudent && type === 'services'
  // The options open beside this view, so the ref is handed over together with the entry.
  const button = useRef<View>(null)
  const { detail, price } = entryText(entry)

  // Going through addOns instead of the ids keeps the order of the menu and skips ids that have no
  // add-on: with ids [7, 9] and add-ons 9 and 5, only 9 is offered. A service that addOnIds
  // doesn't know gives undefined, which the filter treats as no match.
  const offered =
    'service_id' in entry ? addOns.filter(({ id }) => addOnIds[entry.service_id]?.includes(id)) : []
  // A package can be opened even without a description, since its services are listed. A null or
  // empty description doesn't count. When there is nothing more, expanded stays undefined, so the
  // row doesn't claim to be something that opens.
  const hasMore = Boolean(entry.description) || offered.length > 0 || 'package_id' in entry
  // Pressing a card that has nothing more still marks it as open in the section. That is why
  // isOpen is checked together with hasMore: otherwise an empty strip with a line above it would
  // appear.
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Pressable
          label={`${entry.name}, ${detail}, ${price}`}
          expanded={hasMore ? isOpen : undefined}
          repeats
          pressedOpacity={1}
          onPress={onPress}
          onLongPress={onLongPressDrag}
          delayLongPress={160}
          style={[styles.words, isFixed && styles.atEdge]}
        >
          <View style={styles.texts}>
            <ThemedText weight="500">{entry.name}</ThemedText>
            <ThemedText type="small" color="textTertiary">
              {detail}
            </ThemedText>
          </View>
          <ThemedText type="defaultSemiBold" style={styles.price}>
            {price}
          </ThemedText>
        </Pressable>
        {!isFixed && (
          <Pressable
            ref={button}
            label={`Options for ${entry.name}`}
            onPress={() => showOptions({ type, entry, button })}
            onLongPress={onLongPressDrag}
            delayLongPress={160}
            style={styles.options}
          >
            <Feather name="more-vertical" size={18} color={Colors.iconLight} />
          </Pressable>
        )}
      </View>
      {isOpen && hasMore && (
        <View style={styles.more}>
          {entry.description ? <ThemedText type="hint">{entry.description}</ThemedText> : null}
          {offered.length > 0 && <OfferedAddOns addOns={offered} />}
          {'package_id' in entry && <IncludedServices services={entry.services} />}
        </View>
      )}
    </View>
  )
}

/**
 * Drawn only if there is at least one add-on, or the title would stand alone. Each tag opens the
 * editor of its own add-on, and hitSlop widens the area to touch because the tag itself is low.
 */
function OfferedAddOns({ addOns }: { addOns: AddOnRecord[] }) {
  return (
    <Extra title="Add-ons">
      <View style={styles.tags}>
        {addOns.map(addOn => (
          <Pressable
            key={addOn.id}
            label={`Edit ${addOn.name}`}
            hitSlop={spacing.s}
            onPress={editorOf('addOns', addOn)}
            style={styles.tag}
          >
            <ThemedText type="small" color="text">
              {addOn.name}
            </ThemedText>
          </Pressable>
        ))}
      </View>
    </Extra>
  )
}

/**
 * Prices are in dollars and use the same short format as the card, so 45.5 is shown as $45.5. The
 * rows are keyed by service_id, which therefore has to be unique within a package.
 */
const IncludedServices = ({ services }: Pick<PackageRecord, 'services'>) => (
  <Extra title="Included Services:">
    {services.map(({ service_id, name, price }) => (
      <View key={service_id} style={styles.included}>
        <ThemedText type="hint" style={styles.includedName}>
          {name}
        </ThemedText>
        <ThemedText type="hint">{formatMoney(fromDollars(price), { short: true })}</ThemedText>
      </View>
    ))}
  </Extra>
)

/**
 * The common frame of both extra parts, which keeps their titles and gaps alike.
 */
const Extra = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.extra}>
    <ThemedText type="small" color="textLabel" weight="600">
      {title}
    </ThemedText>
    {children}
  </View>
)

/**
 * The card has padding on its left side only, because the options button reaches to the right
 * edge. Where that button is missing, atEdge keeps the price away from the border, and the opened
 * part brings its own right margin.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: spacing.l,
    marginBottom: spacing.s,
    paddingLeft: spacing.m,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  line: { flexDirection: 'row', alignItems: 'center' },
  words: {
    flex: 1,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
  },
  atEdge: { paddingRight: spacing.m },
  texts: { flex: 1, gap: 2 },
  price: { fontVariant: ['tabular-nums'] },
  options: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  more: {
    gap: spacing.m,
    marginRight: spacing.m,
    paddingVertical: spacing.m,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
  },
  extra: { gap: spacing.s },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  tag: {
    maxWidth: '100%',
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.highlight,
  },
  included: { flexDirection: 'row', gap: spacing.m },
  includedName: { flex: 1 },
})
