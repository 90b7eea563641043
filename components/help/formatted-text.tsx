/*
 * Turns text with light markup into native views, one line at a time. A line becomes a list item,
 * a paragraph or a gap, and `Runs` draws the words of the first two.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

type Props = { text: string; style?: StyleProp<TextStyle> }

/** Text from the assistant, with numbered and bulleted lines and with **bold** words. */
export const FormattedText = ({ text, style }: Props) =>
  text.split('\n').map((line, index, lines) => {
    // "2. Tap **Save**" gives "2." and "Tap **Save**". Without a match both stay undefined, and
    // the bullet pattern decides.
    const [, number, numbered] = line.match(/^(\d+\.)\s+(.+)$/) ?? []
    const [, bulleted] = line.trim().match(/^[-•] (.*)$/) ?? []
    const item = numbered ?? bulleted
    if (item !== undefined) {
      return (
        <View key={index} style={styles.item}>
          <ThemedText type="body" style={[style, number ? styles.number : styles.bullet]}>
            {number ?? '•'}
          </ThemedText>
          <Runs text={item} style={[style, styles.itemText]} />
        </View>
      )
    }
    if (line.trim()) return <Runs key={index} text={line} style={style} />
    // A blank line becomes a gap unless it is the last, so a closing line break adds no space.
    return index < lines.length - 1 && <View key={index} style={styles.gap} />
  })

/**
 * Splitting "Tap **Save** now" gives "Tap ", "Save" and " now", so the odd places are bold.
 */
const Runs = ({ text, style }: Props) => (
  <ThemedText type="body" style={style}>
    {splitBoldRuns(text).map((run, index) => (
      <ThemedText key={index} type="body" style={[style, index % 2 === 1 && styles.bold]}>
        {run}
      </ThemedText>
    ))}
  </ThemedText>
)

/** Splits a line into plain and bold pieces by turns, starting with a plain one. */
const splitBoldRuns = (line: string): string[] => line.split(/\*\*(.+?)\*\*/)

const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: spacing.xs, marginVertical: 3, paddingLeft: 4 },
  itemText: { flexShrink: 1 },
  number: { minWidth: 20, fontWeight: '600' },
  bullet: { minWidth: 12, fontWeight: '600' },
  bold: { fontWeight: '700' },
  gap: { height: 8 },
})
