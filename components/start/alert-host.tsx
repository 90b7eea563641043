/*
 * Shows the pending alert as a dialog above the app and passes on the button she chooses. It keeps
 * no state of its own: the alert comes from usePendingAlert, and both a press and closing the
 * overlay end in answerAlert. The dialog disappears when the hook has no alert left to give.
 */
import { Image, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { answerAlert, usePendingAlert } from '@/platform/alert'
import { type AlertButton, wayOut } from '@/platform/alert/types'
import { Pressable } from '../ui/buttons/pressable'
import { Overlay } from '../ui/layers/overlay'
import { ThemedText } from '../ui/text/themed-text'

const textColors = { default: Colors.primaryDark, cancel: Colors.textSecondary, destructive: Colors.error }

/** A button with a longer text doesn't fit beside another one. */
const longestInRow = 15

/** Draws alerts where the system has none. The app renders this once, after its screens. */
export function AlertHost() {
  const alert = usePendingAlert()
  if (!alert) return null
  // The text of each button is also its React key, so the texts within one alert have to differ.
  const { title, message, picture, buttons } = alert
  // Two buttons share a row only if both texts have at most 15 characters. A third button, or a
  // text of 16, puts them all below one another.
  const stacked = buttons.length > 2 || buttons.some(({ text }) => text.length > longestInRow)
  const dismiss = () => {
    // Closing counts as pressing the button that wayOut picks. If it finds none, the dialog stays
    // open until she presses one.
    const way = wayOut(buttons)
    if (way) answerAlert(way)
  }
  return (
    <Overlay visible onClose={dismiss}>
      <View style={styles.backdrop}>
        <View role="alertdialog" aria-modal aria-label={title} style={styles.box}>
          <View style={styles.words}>
            <ThemedText style={styles.title}>{title}</ThemedText>
            {message ? (
              <ThemedText type="hint" style={styles.message}>
                {message}
              </ThemedText>
            ) : null}
            {picture && (
              <Image source={{ uri: picture }} alt={title} resizeMode="contain" style={styles.picture} />
            )}
          </View>
          <View style={!stacked && styles.row}>
            {buttons.map((button, index) => (
              <AnswerButton key={button.text} button={button} divided={!stacked && index > 0} />
            ))}
          </View>
        </View>
      </View>
    </Overlay>
  )
}

function AnswerButton({ button, divided }: { button: AlertButton; divided: boolean }) {
  // A button without a style counts as default, so it finds its entry in textColors.
  const { text, style = 'default' } = button
  return (
    <Pressable
      label={text}
      onPress={() => answerAlert(button)}
      style={[styles.button, divided && styles.divided]}
    >
      <ThemedText weight={style === 'cancel' ? undefined : '600'} style={{ color: textColors[style] }}>
        {text}
      </ThemedText>
    </Pressable>
  )
}

/**
 * Growing from a basis of 0 gives two buttons in a row equal widths, whatever their texts.
 * Stacked, the minimum height keeps them at 48 or more.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  box: { width: 290, borderRadius: radius.l, backgroundColor: Colors.modalBackground, overflow: 'hidden' },
  words: { padding: spacing.xl, gap: spacing.s },
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center' },
  message: { textAlign: 'center' },
  picture: { height: 200 },
  row: { flexDirection: 'row' },
  button: {
    flexGrow: 1,
    flexBasis: 0,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderColor: Colors.border,
  },
  divided: { borderLeftWidth: 1 },
})
