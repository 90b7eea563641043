/*
 * Shows names of very different lengths in fitted lines, and a pager joined to a row of tabs. The
 * key of the shown page is the shared state: a tab sets it directly, a swipe sets it through the
 * index that the pager reports. A shared value carries the position to the mark, so the mark can
 * move without a render.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { FittedText } from '../page/look/fitted-text'
import { PageLook } from '../page/look/page-look'
import { PageText } from '../page/look/page-text'
import { Pager } from '../page/pager'
import { Button } from '../ui/buttons/button'
import { FilterTabsComponent } from '../ui/lists/filter-tabs'

const names = ['M', 'Maya Linden', 'Maximiliana Konstantinopoulou-Featherstone']
const allPages = ['One', 'Two', 'Three', 'Four']

/** A line of text that fits its width, and pages to swipe through with a mark that follows them. */
export function PagePartParts() {
  const [keys, setKeys] = useState(allPages)
  // Kept as a key, so the same page stays chosen when the order is reversed: 'Two' moves from
  // index 1 to index 2. An index without a page leaves the choice as it was.
  const [shown, setShown] = useState('Two')
  const position = useSharedValue(0)
  // Each of the four pages takes 25% of the width, so position 1.5 puts the mark at 37.5%. This
  // factor and the width of the mark in the styles both have to change with the number of pages.
  const mark = useAnimatedStyle(() => ({ left: `${position.get() * 25}%` }))
  return (
    <PageLook colors={getColorSchemeById('light')}>
      {names.map(name => (
        <FittedText key={name} type="heading" minimumScale={0.5}>
          {name}
        </FittedText>
      ))}
      <FilterTabsComponent
        variant="segmented"
        items={keys.map(key => ({ key, label: key }))}
        activeKey={shown}
        onChange={setShown}
      />
      <Animated.View testID="mark" style={[styles.mark, mark]} />
      <View style={styles.pager}>
        <Pager
          pages={keys.map(key => ({ key, content: <PageText>Page {key}</PageText> }))}
          page={keys.indexOf(shown)}
          onPageSelected={page => setShown(keys[page] ?? shown)}
          position={position}
        />
      </View>
      <Button label="Turn the pages round" kind="plain" onPress={() => setKeys([...keys].reverse())} />
    </PageLook>
  )
}

const styles = StyleSheet.create({
  mark: { width: '25%', height: 4, backgroundColor: '#000' },
  pager: { height: 80 },
})
