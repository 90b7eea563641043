/*
 * Celebrates a confirmed identity check with an animated tick, a few status marks and confetti. It
 * neither checks nor loads a status: its texts are fixed, so whoever renders it must know that
 * payments and payouts are enabled. Both ways out, the header and the Finish button, are given the
 * same dashboard path. The animations start on mounting and play once.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { useLeave } from '@/hooks/use-leave'
import { Button } from '../../ui/buttons/button'
import { BackHeader } from '../../ui/headers/back-header'
import { ThemedText } from '../../ui/text/themed-text'
import { Confetti } from './confetti'

/**
 * Used by the header as its fallback and by Finish through useLeave, so both stay in step when the
 * path changes.
 */
const dashboard = '/main/(tabs)/dashboard'

/** Tells her that she can take cards. Only shown once the server has confirmed it. */
export function CompletedStripeOnboarding() {
  const leave = useLeave(dashboard)
  // Added to the footer's padding, so the button stays above the system's bottom bar or home
  // indicator.
  const { bottom } = useSafeAreaInsets()
  // Confetti comes last so that it is drawn over the card and the footer. It lets touches through,
  // so Finish works while it falls.
  return (
    <View style={styles.screen}>
      <BackHeader title="Payment Setup" backFallbackPath={dashboard} />
      <View style={styles.middle}>
        <View style={styles.card}>
          <Animated.View style={[styles.badge, appear.ring]}>
            <LinearGradient colors={[`${Colors.success}33`, Colors.success]} style={styles.ring}>
              <Animated.View style={[styles.disc, appear.disc]}>
                <Feather name="check" size={36} color={Colors.textInverse} />
              </Animated.View>
            </LinearGradient>
          </Animated.View>
          <Mark icon="shield" text="Verified" />
          <ThemedText role="heading" type="headline" style={styles.title}>
            Stripe identity verified
          </ThemedText>
          <ThemedText type="paragraph" style={styles.text}>
            Your identity check was successful. You are ready to accept payments and payouts are enabled.
          </ThemedText>
          <View style={styles.marks}>
            <Mark icon="check-circle" text="Payments ready" />
            <Mark icon="check-circle" text="Payouts enabled" />
          </View>
        </View>
      </View>
      <View style={[styles.footer, { paddingBottom: bottom + spacing.l }]}>
        <Button label="Finish" icon="arrow-right" onPress={leave} />
      </View>
      <Confetti />
    </View>
  )
}

/**
 * A small green label with an icon, used for the badge above the heading and the two marks below
 * the text.
 */
const Mark = ({ icon, text }: { icon: 'shield' | 'check-circle'; text: string }) => (
  <View style={styles.mark}>
    <Feather name={icon} size={14} color={Colors.success} />
    <ThemedText type="small" color="success" weight="600">
      {text}
    </ThemedText>
  </View>
)

/**
 * The ring's radius is half of this, 48, which makes it a circle. The disc measures 72, so (96 -
 * 72) / 2 = 12 of the gradient shows around it. Changing one without the other alters that rim.
 */
const ringSize = 96

/**
 * The badge has the fixed size and the gradient inside fills it by flex. The mark's 14 after the
 * colour is an alpha of 20 in 255, about 8%.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  middle: { flex: 1, justifyContent: 'center', padding: spacing.l },
  card: {
    ...column,
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: Colors.cardHighlight,
  },
  badge: { width: ringSize, height: ringSize },
  ring: { flex: 1, borderRadius: ringSize / 2, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.success,
  },
  title: { textAlign: 'center' },
  text: { textAlign: 'center' },
  marks: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: spacing.s },
  mark: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.xs,
    borderRadius: radius.l,
    backgroundColor: `${Colors.success}14`,
  },
  footer: {
    ...column,
    paddingHorizontal: spacing.l,
  },
})

/**
 * Neither animation has a final keyframe, so both end in the element's own style, at full size and
 * opacity. The disc waits 120 ms, overshoots to 1.06 at 60% of its 450 ms, which is 390 ms after
 * mounting, and settles at 570 ms. Filling backwards applies its first keyframe during the wait;
 * without it the disc would show at full size, vanish and then grow.
 */
const appear = css.create({
  ring: {
    animationName: { '0%': { opacity: 0.6, transform: [{ scale: 0.9 }] } },
    animationDuration: '500ms',
  },
  disc: {
    animationName: {
      '0%': { opacity: 0, transform: [{ scale: 0.6 }] },
      '60%': { opacity: 1, transform: [{ scale: 1.06 }] },
    },
    animationDuration: '450ms',
    animationDelay: '120ms',
    animationFillMode: 'backwards',
  },
})
