/*
 * Lists the questions as expanding rows under an intro that counts them. The open places live with
 * the caller: each row derives its state from `open`, and a press hands a whole new array to
 * `onChange`. That lets the caller close every row by passing an empty list.
 */
import { StyleSheet, View } from 'react-native'
import { radius, spacing } from '@/constants/layout'
import { entrance } from '../ui/motion/entrance'
import { ThemedText } from '../ui/text/themed-text'
import { getHowToPalette, toRgba } from './colors'
import { ExpandingRow, numberOf } from './expanding-row'
import { questions } from './questions'
import { SectionIntro } from './section-intro'

type Props = {
  /** The places of the open questions in the list. */
  open: number[]
  /**
   * Gets the complete new list, not just the place that changed. With [0, 2] open, pressing row 2
   * gives [0] and pressing row 1 gives [0, 2, 1].
   */
  onChange(open: number[]): void
}

/** Short answers to what professionals ask most. Several can be open at once. */
export const FaqSection = ({ open, onChange }: Props) => (
  <View style={styles.section}>
    <SectionIntro
      kicker="FAQ"
      title="FAQ Playlists"
      subtitle="Everything you need, playlist-style: short, clear, and ready when you are."
      meta={`${questions.length} answers • Tap a row to expand`}
    />
    {questions.map(({ question, answer }, index) => {
      // The same index goes to the row, so the chip and the answer match its chevron.
      const { accent, border } = getHowToPalette(index)
      // A question is known by its place here but by its text in the React key, so the texts must
      // differ from each other.
      const isOpen = open.includes(index)
      return (
        <ExpandingRow
          key={question}
          index={index}
          badge={
            <View style={[styles.chip, { backgroundColor: toRgba(accent, 0.12), borderColor: border }]}>
              <ThemedText type="label" color="primary" weight="700">
                {numberOf(index)}
              </ThemedText>
            </View>
          }
          kicker={`FAQ ${numberOf(index)}`}
          title={question}
          meta="Quick answer • 1 min"
          isOpen={isOpen}
          edge={toRgba(accent, 0.26)}
          slide={6}
          motion={entrance(index, 15, 80)}
          onPress={() => onChange(isOpen ? open.filter(one => one !== index) : [...open, index])}
        >
          <View
            style={[
              styles.answer,
              { borderColor: toRgba(accent, 0.24), backgroundColor: toRgba(accent, 0.06) },
            ]}
          >
            <ThemedText type="body">{answer}</ThemedText>
          </View>
        </ExpandingRow>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: spacing.m },
  chip: {
    width: 44,
    height: 32,
    borderWidth: 1,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  answer: { padding: spacing.l, borderTopWidth: 1 },
})
