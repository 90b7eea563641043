/*
 * Shows the fonts of a page in two ways: a chosen pair in all its text roles, and a chosen
 * typeface in one large line. Each dropdown sets a state, which reaches the text through PageLook
 * for the pair and through a prop for the typeface. A second look nested in the first shows
 * whether the inner one keeps its own colours. A button of the app between them shows whether the
 * look stays inside its bounds.
 */
import { type PropsWithChildren, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { radius, spacing } from '@/constants/layout'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { type Font, fontPairings, type TextRole } from '@/constants/page/font-pairings'
import { fonts } from '@/constants/page/fonts'
import { useFontPairing } from '../page/look/fonts'
import { PageLook } from '../page/look/page-look'
import { PageText } from '../page/look/page-text'
import { WallpaperBackground } from '../page/look/wallpaper-background'
import { Button } from '../ui/buttons/button'
import { Dropdown } from '../ui/fields/dropdown'

/**
 * The key of a pair is what gets stored and passed on, and its name is only shown.
 */
const pairs = Object.entries(fontPairings).map(([value, { name }]) => ({ value, label: name }))
/**
 * 'System' is put in front by hand. The cast is needed because Object.keys returns plain strings.
 */
const typefaces = ['System', ...Object.keys(fonts)].map(font => ({ value: font as Font, label: font }))

/**
 * The type asks for a sample for each role, so a new role doesn't compile until it has one here.
 * The texts appear in the order written.
 */
const texts: Record<TextRole, string> = {
  heading: 'Lucia Ferraro',
  subheading: 'Hair stylist and colourist',
  sectionHeader: 'Services',
  cardTitle: 'Balayage',
  body: 'Soft waves, warm tones, and time for a coffee. By appointment only, from Tuesday to Saturday.',
  buttonText: 'About',
  buttonTextActive: 'Pricing',
}

/** One pair of fonts in its seven texts, with another look inside it, and a single typeface. */
export function PageFontParts() {
  // Has to be a key of fontPairings, or the dropdown would start with a value that none of its
  // options has.
  const [pair, setPair] = useState('default')
  const [typeface, setTypeface] = useState<Font>('System')
  // The samples wait until the fonts of the pair are loaded, so that they don't appear in another
  // font first. The card around them and the inner look are drawn meanwhile.
  const { fontsLoaded } = useFontPairing(pair)
  return (
    <>
      <Dropdown label="Pair of fonts" options={pairs} value={pair} onChange={id => setPair(id)} />
      <PageLook colors={getColorSchemeById('dark')} fontPairing={pair}>
        <Card>
          {fontsLoaded &&
            (Object.keys(texts) as TextRole[]).map(role => (
              <PageText key={role} type={role}>
                {texts[role]}
              </PageText>
            ))}
          <PageLook colors={getColorSchemeById('light')}>
            <Card>
              <PageText type="cardTitle">A look of its own</PageText>
            </Card>
          </PageLook>
        </Card>
      </PageLook>
      <Button label="A button of the app" onPress={() => {}} />
      <Dropdown label="Typeface" options={typefaces} value={typeface} onChange={font => setTypeface(font)} />
      <PageLook colors={getColorSchemeById('light')}>
        <Card>
          <PageText font={typeface} style={styles.large}>
            Hair, nails & more
          </PageText>
        </Card>
      </PageLook>
    </>
  )
}

/**
 * The wallpaper comes first, so that the children are painted over it. The card clips it to its
 * rounded corners.
 */
const Card = ({ children }: PropsWithChildren) => (
  <View style={styles.card}>
    <WallpaperBackground />
    {children}
  </View>
)

const styles = StyleSheet.create({
  card: { padding: spacing.l, gap: spacing.m, borderRadius: radius.l, overflow: 'hidden' },
  large: { fontSize: 28 },
})
