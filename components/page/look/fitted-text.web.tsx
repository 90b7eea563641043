/*
 * Keeps a text on one line by shrinking its font size and letter spacing when it's wider than its
 * place. The outer view reports the room, the hidden copy the wanted width, and their ratio gives
 * the scale, though not below `minimumScale`. The copy keeps its full size, so shrinking the shown
 * text doesn't change what is measured.
 */
import { useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, type TextStyle, View } from 'react-native'
import type { FittedTextProps } from './fitted-text'
import { usePageLook } from './page-look'
import { PageText } from './page-text'

const widthOf = ({ nativeEvent }: LayoutChangeEvent) => nativeEvent.layout.width

/** In a browser text doesn't shrink by itself, so a hidden copy tells how wide it would be. */
export function FittedText({ minimumScale, style, ...text }: FittedTextProps) {
  const { textStyles } = usePageLook()
  // Both widths start at 0, which gives a scale of 1 on the first render. With 200 of room and 250
  // wanted, it's 199 / 250 = 0.796.
  const [room, setRoom] = useState(0)
  const [wanted, setWanted] = useState(0)
  const { fontSize = 14, letterSpacing = 0 } = StyleSheet.flatten([
    !text.font && textStyles[text.type ?? 'body'],
    style,
  ]) as TextStyle
  // Both widths are rounded.
  const scale = room < wanted ? Math.max((room - 1) / wanted, minimumScale) : 1
  return (
    <View style={styles.line} onLayout={event => setRoom(widthOf(event))}>
      <PageText
        {...text}
        numberOfLines={1}
        style={[style, { fontSize: fontSize * scale, letterSpacing: letterSpacing * scale }]}
      />
      <View aria-hidden style={styles.measure}>
        <PageText {...text} style={[style, styles.copy]} onLayout={event => setWanted(widthOf(event))} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  line: { alignSelf: 'stretch' },
  measure: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
  copy: { position: 'absolute', whiteSpace: 'pre' } as TextStyle,
})
