/*
 * Leads her through a fixed list of slides, one at a time, and calls onDone when she goes on from
 * the last. The index is the only state: the words, the picture, the dots and the buttons all
 * follow from it. Nothing is stored here, so it begins at the first slide again whenever it is
 * mounted anew.
 */
import { type ComponentType, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Button } from '../ui/buttons/button'
import { playSelection } from '../ui/motion/haptics'
import { PaymentPicture, PhoneDonePicture, PhoneSuccessPicture, PhoneTapPicture } from './pictures'
import { StepView } from './step-view'

/**
 * The titles also serve as keys of the dots, so no two may be the same. Picture is a component and
 * not an element, and a slide may do without one.
 */
const slides: { title: string; text: string; Picture?: ComponentType }[] = [
  {
    title: 'How to Use Tap to Pay on iPhone',
    text: 'Accept in-person payments directly on your iPhone without additional hardware.',
  },
  {
    title: '1) Check payment amount',
    text: 'Make sure the payment amount looks correct and tap "Collect Payment".',
    Picture: PaymentPicture,
  },
  {
    title: '2) Present Your iPhone',
    text: 'Have your client hold their contactless card, phone, or watch near the top of your iPhone.',
    Picture: PhoneTapPicture,
  },
  {
    title: '3) Done screen',
    text: "When the payment method is captured, you'll see a checkmark.",
    Picture: PhoneDonePicture,
  },
  { title: '4) Successful', text: 'The payment is complete!', Picture: PhoneSuccessPicture },
]

/** The introduction she sees once, before her phone takes its first card. */
export function Education({ onDone }: { onDone(): void }) {
  const [index, setIndex] = useState(0)
  const isLast = index === slides.length - 1
  // The fallback is there for the type only. The index stays within the list, because Back is
  // missing at 0 and the last slide ends instead of moving on.
  const { title, text, Picture } = slides[index] ?? { title: '', text: '' }
  const turn = (by: number) => {
    playSelection()
    // Of five slides the last has index 4. Going on from 3 leads to 4, going on from 4 calls
    // onDone, and going back from 4 leads to 3.
    if (isLast && by > 0) onDone()
    else setIndex(index + by)
  }
  return (
    <StepView title={title} text={text} picture={Picture && <Picture />}>
      <View role="img" aria-label={`Page ${index + 1} of ${slides.length}`} style={styles.dots}>
        {slides.map((slide, place) => (
          <View key={slide.title} style={[styles.dot, place === index && styles.current]} />
        ))}
      </View>
      <View style={styles.buttons}>
        <View style={styles.half}>
          {index > 0 && <Button kind="secondary" label="Back" repeats onPress={() => turn(-1)} />}
        </View>
        <View style={styles.half}>
          <Button label={isLast ? 'Get Started' : 'Next'} repeats={!isLast} onPress={() => turn(1)} />
        </View>
      </View>
    </StepView>
  )
}

/**
 * Both halves are laid out even on the first slide, where the left one is empty, so the forward
 * button keeps its place.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.disabled },
  current: { width: 20, backgroundColor: Colors.primary },
  buttons: { flexDirection: 'row', gap: spacing.m },
  half: { flex: 1 },
})
