/*
 * Draws one pressable gradient card that names the unfinished payment setup, gives a reason and
 * opens a path when pressed.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Kept outside the component because it is used twice, as the visible heading and at the start of
 * the spoken label.
 */
const title = 'Finish Setting Up Payments'

type Props = { reason?: string; path?: string }

/** Shown where she needs payments that aren't set up yet. Leads to the payments tab, where she can start. */
export const PaymentSetupWidget = ({
  reason = 'Required to enable payment protection',
  path = '/main/(tabs)/payments',
}: Props) => (
  <Pressable label={`${title}, ${reason}`} haptic onPress={() => openPath(path)}>
    <LinearGradient colors={darkEnoughForWhite} start={left} end={right} style={styles.card}>
      <View style={styles.texts}>
        <ThemedText type="defaultSemiBold" color="textInverse">
          {title}
        </ThemedText>
        <ThemedText type="small" color="textInverse">
          {reason}
        </ThemedText>
      </View>
      <Feather name="chevron-right" size={20} color={Colors.textInverse} />
    </LinearGradient>
  </Pressable>
)

/**
 * White text has a contrast of about 5 to 1 on the first colour and 5.7 to 1 on the second.
 * Lighter colours could drop below the usual 4.5 to 1 for small text.
 */
const darkEnoughForWhite = ['#5565CF', '#7C3AED'] as const
const left = { x: 0, y: 0 }
const right = { x: 1, y: 0 }

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.l,
  },
  texts: { flex: 1, gap: 2 },
})
