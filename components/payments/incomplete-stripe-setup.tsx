/*
 * Shows a full screen that lists the remaining steps of the Stripe setup, with a button fixed near
 * the bottom to go on with them. It keeps no state: both buttons just call the functions handed
 * in, and the list is the same whatever she has already done. The steps slide in one after the
 * other while the block around them rises.
 */
import Feather from '@expo/vector-icons/Feather'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, columnWidth, radius, spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  /**
   * Runs when she taps "Back", which scrolls along with the content.
   */
  onBack(): void
  /** Left out if there is no screen for it. */
  onComplete(): void
}

/**
 * The text serves as the React key, so no two may be alike. The position gives both the number
 * shown and the delay: 0, 100 and 200 ms.
 */
const steps = ['Verify your identity', 'Link your bank account', 'Complete tax information']

/** Tells her what she still has to do before she can transfer money. */
export function IncompleteStripeSetup({ onBack, onComplete }: Props) {
  // The content keeps 24 below the status bar but at least 40 in all: an inset of 0 gives 40, one
  // of 47 gives 71.
  const { top } = useSafeAreaInsets()
  return (
    <View style={styles.screen}>
      <ScrollView
        // Before Android 11, the first tap would otherwise only take the cursor out of the amount beneath.
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingTop: Math.max(top + 24, 40) }]}
      >
        <Pressable label="Back" onPress={onBack} style={styles.back}>
          <Feather name="arrow-left" size={20} color={Colors.textPrimary} />
          <ThemedText>Back</ThemedText>
        </Pressable>
        <Animated.View style={[styles.steps, motion.rise]}>
          <View style={styles.badge}>
            <Feather name="clock" size={32} color={accent} />
          </View>
          <ThemedText role="heading" type="headline" style={styles.centred}>
            Almost There!
          </ThemedText>
          <ThemedText type="paragraph" style={styles.centred}>
            Your Stripe account setup is incomplete. Please complete the verification process to start
            accepting payments.
          </ThemedText>
          {steps.map((step, index) => (
            <Animated.View
              key={step}
              style={[styles.card, motion.slide, { animationDelay: `${index * 100}ms` }]}
            >
              <View style={styles.number}>
                <ThemedText type="label" weight="600" style={styles.numberText}>
                  {index + 1}
                </ThemedText>
              </View>
              <ThemedText type="body" style={styles.step}>
                {step}
              </ThemedText>
            </Animated.View>
          ))}
          <View style={[styles.card, styles.info]}>
            <Feather name="info" size={18} color={accent} />
            <ThemedText type="body" style={styles.step}>
              Complete these steps to activate your account and start accepting payments
            </ThemedText>
          </View>
        </Animated.View>
      </ScrollView>
      <View style={styles.bar}>
        <Pressable label="Complete Verification" haptic onPress={onComplete} style={styles.button}>
          <ThemedText type="defaultSemiBold" color="textInverse">
            Complete Verification
          </ThemedText>
          <Feather name="arrow-right" size={18} color={Colors.textInverse} />
        </Pressable>
      </View>
    </View>
  )
}

/**
 * Has to be six hex digits, because the styles append `1A` to it as the opacity, about 10%. It
 * must also stay above `styles`, which reads it as soon as the module loads. The component reads
 * it later, when it renders.
 */
const accent = '#6B71E3'

/**
 * Without a `to`, an animation ends at the element's normal look. `backwards` makes a card take on
 * its starting look during its delay. Otherwise the third card would stand there for 200 ms,
 * vanish and then slide in. `rise` has no delay and doesn't need it.
 */
const motion = css.create({
  rise: {
    animationName: { from: { opacity: 0, transform: [{ translateY: 10 }] } },
    animationDuration: 500,
  },
  slide: {
    animationName: { from: { opacity: 0, transform: [{ translateX: -10 }] } },
    animationDuration: 500,
    animationFillMode: 'backwards',
  },
})

/**
 * The bar floats over the scrolling content, so `paddingBottom` has to keep the last card clear of
 * it. The button is at least 52 high and sits 50 above the edge, which takes up 102 of the 140 and
 * leaves 38. If the button grows or moves up, the padding must grow too. The bar has its own side
 * distances because the padding of the content doesn't reach it. The round shapes need a radius of
 * half their size: 36 for 72, and 14 for 28.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#F3F4F7' },
  content: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingBottom: 140,
  },
  steps: { gap: spacing.m },
  back: {
    alignSelf: 'flex-start',
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
  },
  badge: {
    width: 72,
    height: 72,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: `${accent}1A`,
  },
  centred: { textAlign: 'center' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  info: { borderWidth: 1, borderColor: accent },
  number: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: `${accent}1A`,
  },
  numberText: { color: accent },
  step: { flex: 1 },
  bar: { position: 'absolute', left: spacing.l, right: spacing.l, bottom: 50, alignItems: 'center' },
  button: {
    width: '100%',
    maxWidth: columnWidth,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    borderRadius: radius.m,
    backgroundColor: accent,
  },
})
