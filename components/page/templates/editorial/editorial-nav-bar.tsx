/*
 * Draws a row of words, of which those for the sections scroll the page when pressed.
 * EditorialTemplate mounts it all the time and switches isVisible as the page scrolls, so the bar
 * itself keeps no state.
 */
import { StyleSheet, View } from 'react-native'
import { pickReadable } from '@/utils/page/overlay'
import { Pressable } from '../../../ui/buttons/pressable'
import { shownSections } from '../../content/sections'
import { usePageLook } from '../../look/page-look'
import { useScrollToSection } from '../../scrolling-page'
import type { TemplateProps } from '../template-props'
import { Words } from './texts'

type Props = TemplateProps & { isVisible: boolean }

/** The ways to the sections, once those on the cover have scrolled away. */
export function EditorialNavBar({ isVisible, ...props }: Props) {
  // Must stay above the early return: React needs the same hooks in the same order on each render,
  // whether the bar is visible or not.
  const scrollToSection = useScrollToSection()
  if (!isVisible) return null
  return (
    <View style={styles.row}>
      <Item>book</Item>
      {shownSections(props, 'editorial').map(id => {
        // Only the word changes. The key and the scroll target keep the id, so pressing "services"
        // scrolls to 'pricing'.
        const label = id === 'pricing' ? 'services' : id
        return (
          <Pressable key={id} label={label} onPress={() => scrollToSection(id)} style={styles.button}>
            <Item>{label}</Item>
          </Pressable>
        )
      })}
    </View>
  )
}

function Item({ children }: { children: string }) {
  const { background, primary, secondary } = usePageLook().colors
  const color = pickReadable(background, primary, secondary)
  return (
    <Words face="italic" allowFontScaling={false} style={[styles.item, { color }]}>
      {children}
    </Words>
  )
}

/**
 * EditorialTemplate passes the same number to ScrollingPage, so the bar and the page agree on its
 * height. It must stand above the styles, which read it as the module loads.
 */
export const navBarHeight = 44

const styles = StyleSheet.create({
  row: {
    height: navBarHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  button: { height: navBarHeight, justifyContent: 'center' },
  item: { fontSize: 12, letterSpacing: 0.5 },
})
