import { StyleSheet, View } from 'react-native'
import { usePageLook } from '../../look/page-look'
import { Words } from './texts'

/** Her name on the page and a sign to book. */
export function GlamNavBar({ username }: { username: string }) {
  const { background, primary, accent } = usePageLook().colors
  const light = { textShadowColor: accent, textShadowRadius: 10 }
  return (
    <>
      <View style={[StyleSheet.absoluteFill, { backgroundColor: background }]} />
      <View style={styles.row}>
        <Words face="heading" numberOfLines={1} style={[styles.username, light]}>
          {username}
        </Words>
        <View style={[styles.book, { borderColor: primary }]}>
          <Words face="medium" style={[styles.label, light]}>
            Book
          </Words>
        </View>
      </View>
    </>
  )
}

export const navBarHeight = 44

const styles = StyleSheet.create({
  row: {
    height: navBarHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingRight: 16,
  },
  // A single line cuts off what leaves its box, so there is room for the light.
  username: { flexShrink: 1, fontSize: 16, paddingVertical: 10, paddingHorizontal: 16 },
  book: { borderWidth: 2, paddingVertical: 6, paddingHorizontal: 16 },
  label: { fontSize: 12, textTransform: 'uppercase' },
})
