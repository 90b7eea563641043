/*
 * Lists the questions of the booking form with the client's answers, showing picture answers as
 * thumbnails that open across the whole screen. The section itself holds the address of the
 * enlarged picture: an answer sets it when pressed, and the viewer clears it when closed. One
 * viewer therefore serves all the answers. Loading and retrying are left to the parent, which
 * tells the section how they stand through its two props.
 */
import Feather from '@expo/vector-icons/Feather'
import { Image } from 'expo-image'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { FormAnswer } from '@/services/appointments/inbox'
import { Pressable } from '../../ui/buttons/pressable'
import { Overlay } from '../../ui/layers/overlay'
import { LoadFailed } from '../../ui/states/load-failed'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  /** Undefined until they have loaded. */
  formAnswers?: FormAnswer[]
  /** Given when loading them has failed. */
  onRetry?(): unknown
}

/** The client's answers to the booking form. */
export function FormAnswersSection({ formAnswers, onRetry }: Props) {
  // The address doubles as the switch: the viewer is open while there is one and closed while it
  // is undefined.
  const [enlarged, enlarge] = useState<string>()
  // Answers that are there are shown even if `onRetry` is given too. Without them, `onRetry`
  // decides between the failure and the loading text, and an empty list counts as loaded, with a
  // message of its own.
  return (
    <TitledCard title="Form Answers">
      {formAnswers?.map((answer, place) => (
        <View key={answer.id} style={[styles.answer, place > 0 && styles.divided]}>
          <ThemedText type="body" weight="500">
            {answer.question_text}
          </ThemedText>
          <Answer answer={answer} onEnlarge={enlarge} />
        </View>
      ))}
      {formAnswers?.length === 0 && (
        <ThemedText type="label" color="textTertiary">
          No form answers available
        </ThemedText>
      )}
      {!formAnswers &&
        (onRetry ? (
          <LoadFailed title="Form answers could not be loaded" onRetry={onRetry} />
        ) : (
          <ThemedText type="label" color="textTertiary">
            Loading answers...
          </ThemedText>
        ))}
      <Viewer address={enlarged} onClose={() => enlarge(undefined)} />
    </TitledCard>
  )
}

type AnswerProps = { answer: FormAnswer; onEnlarge(address: string): void }

function Answer({ answer: { answer, question }, onEnlarge }: AnswerProps) {
  // Each picture has its own spinner. `onLoadEnd` comes after a failure as well as a success, so
  // the spinner doesn't turn forever over a picture that can't be loaded.
  const [isLoading, setLoading] = useState(true)
  // A null answer becomes an empty text, which fails the test for an address below.
  const address = (answer ?? '').trim()
  // Both conditions must hold. An image question whose answer is no web address is shown as plain
  // text, and so is an address typed into a text question.
  if (question?.question_type !== 'image' || !address.startsWith('http')) {
    return (
      <ThemedText selectable type="hint">
        {answer}
      </ThemedText>
    )
  }
  // The trimmed address is what is loaded and passed on, so spaces around it do no harm.
  return (
    <Pressable label="Enlarge picture" pressedOpacity={0.9} onPress={() => onEnlarge(address)}>
      <Image
        source={address}
        contentFit="cover"
        onLoadEnd={() => setLoading(false)}
        style={styles.thumbnail}
      />
      {isLoading && <ActivityIndicator color={Colors.textSecondary} style={StyleSheet.absoluteFill} />}
      <View style={styles.badge}>
        <Feather name="maximize-2" size={14} color={Colors.textInverse} />
      </View>
    </Pressable>
  )
}

/**
 * The whole surface is one button, so a press anywhere closes it. The cross only shows that this
 * is possible and has no handler of its own.
 */
function Viewer({ address, onClose }: { address?: string; onClose(): void }) {
  // Follows the window, so the picture is resized when the device is turned. In a window 800 high
  // it gets 640, and "contain" fits it in there uncropped.
  const { height } = useWindowDimensions()
  return (
    <Overlay visible={address !== undefined} onClose={onClose}>
      <Pressable label="Close picture" pressedOpacity={1} onPress={onClose} style={styles.viewer}>
        <Image source={address} contentFit="contain" style={[styles.picture, { height: height * 0.8 }]} />
        <View style={styles.close}>
          <Feather name="x" size={24} color={Colors.textInverse} />
        </View>
      </Pressable>
    </Overlay>
  )
}

/**
 * The thumbnail has a fixed height and a background, so the list doesn't jump while pictures load.
 */
const styles = StyleSheet.create({
  answer: { gap: spacing.xs },
  divided: {
    paddingTop: spacing.m,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
  },
  thumbnail: {
    width: '100%',
    height: 200,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  badge: {
    position: 'absolute',
    right: spacing.s,
    bottom: spacing.s,
    padding: spacing.s,
    borderRadius: 15,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  viewer: { flex: 1, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  picture: { width: '100%' },
  close: {
    position: 'absolute',
    top: 40,
    right: 20,
    width: touchSize,
    height: touchSize,
    borderRadius: touchSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
})
