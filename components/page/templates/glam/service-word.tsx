import { useState } from 'react'
import { StyleSheet, type TextStyle, View } from 'react-native'
import { glamFontPairing } from '@/constants/page/font-pairings'
import { toFamily } from '@/utils/page/font-pairings'
import { useFont } from '../../look/fonts'
import { usePageLook } from '../../look/page-look'
import { fitServiceWord, usualWidth } from './service-words'
import { Words } from './texts'

/** What she does, in one large word of neon light. */
export function ServiceWord({ word }: { word: string }) {
  const [width, setWidth] = useState(usualWidth)
  const { text, fontSize, height } = fitServiceWord(word, width)
  // The phone's own letters, which stand in until the typeface is there, are wider and would take two lines.
  const scale = useFont(toFamily(glamFontPairing.heading)) ? 1 : 0.7
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setWidth(Math.round(layout.width))}
      // Its flourishes may reach into the lines around it.
      style={[styles.box, { height: 0.72 * height }]}
    >
      <NeonText text={text} fontSize={scale * fontSize} />
    </View>
  )
}

/** Text can have only one shadow, so each layer of light is a copy of it. */
function NeonText({ text, fontSize }: { text: string; fontSize: number }) {
  const { accent } = usePageLook().colors
  const draw = (layer?: TextStyle, key?: number) => (
    <Words key={key} face="heading" style={[styles.text, { fontSize }, layer]}>
      {text}
    </Words>
  )
  return (
    <View style={styles.neon}>
      <View aria-hidden style={StyleSheet.absoluteFill}>
        {outline.map((textShadowOffset, place) =>
          draw({ ...styles.layer, color: accent, textShadowColor: accent, textShadowOffset }, place),
        )}
        {glow.map(([textShadowRadius, alpha]) =>
          draw({ ...styles.layer, textShadowColor: `${accent}${alpha}`, textShadowRadius }, textShadowRadius),
        )}
      </View>
      {draw()}
    </View>
  )
}

/** Towards all eight sides. */
const outline = [-1, 0, 1]
  .flatMap(height => [-1, 0, 1].map(width => ({ width, height })))
  .filter(({ width, height }) => width !== 0 || height !== 0)

const glow: [radius: number, alpha: string][] = [
  [15, 'CC'],
  [25, 'A6'],
  [35, '80'],
  [50, '59'],
]

/** A phone cuts the light off where the box of its text ends. */
const room = 50

const styles = StyleSheet.create({
  box: { justifyContent: 'center' },
  neon: { pointerEvents: 'none' },
  text: { marginVertical: -room, paddingVertical: room, textAlign: 'center', includeFontPadding: false },
  // Android draws no shadow without a radius.
  layer: { position: 'absolute', top: 0, right: -room, left: -room, textShadowRadius: 0.1 },
})
