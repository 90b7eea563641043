/*
 * Draws a make-believe street grid with a pin in the middle, all from plain views, so nothing has
 * to be loaded. The address isn't drawn; its lines only go into the link that a press opens.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { type DimensionValue, StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { pickReadable } from '@/utils/page/overlay'
import { Pressable } from '../../../ui/buttons/pressable'
import { toMapLink } from '../../content/address'
import { usePageLook } from '../../look/page-look'

/**
 * Five lines at sixths of the height and three at quarters of the width, which makes 24 fields.
 */
const rows: DimensionValue[] = ['16.67%', '33.33%', '50%', '66.67%', '83.33%']
const columns: DimensionValue[] = ['25%', '50%', '75%']

/** A drawing of a map. The real one opens when it is pressed. */
export function MapEmbed({ addressLines }: { addressLines: string[] }) {
  const { accent, background, primary, secondary } = usePageLook().colors
  // Two hex digits added to a colour set its opacity: 33 is 51 / 255, or 20%, E6 is 90% and 14
  // about 8%. This works only while the page's colours are written as six hex digits.
  const line = { backgroundColor: `${secondary}33` }
  return (
    <Pressable
      role="link"
      label="Open in Maps"
      onPress={() => openTypedLink(toMapLink(addressLines, 'editorial'))}
      style={[styles.map, { backgroundColor: `${background}E6`, borderColor: `${primary}14` }]}
    >
      {rows.map(top => (
        <View key={top?.toString()} style={[styles.row, line, { top }]} />
      ))}
      {columns.map(left => (
        <View key={left?.toString()} style={[styles.column, line, { left }]} />
      ))}
      <View style={[styles.pin, { backgroundColor: accent }]}>
        <Ionicons name="location" size={20} color={pickReadable(accent, background, primary)} />
      </View>
    </Pressable>
  )
}

/**
 * The lines are placed absolutely and so take no room, which leaves the pin as the only child to
 * be centred. It is drawn last and therefore lies over them.
 */
const styles = StyleSheet.create({
  map: {
    height: 176,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
    overflow: 'hidden',
  },
  row: { position: 'absolute', right: 0, left: 0, height: 1 },
  column: { position: 'absolute', top: 0, bottom: 0, width: 1 },
  pin: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    boxShadow: '0 4px 6px rgba(0, 0, 0, 0.2)',
  },
})
