/*
 * Draws her balance in a card, with a row of buttons below it. `BalanceCard` keeps the actions and
 * the settings button for itself and passes the rest on to `Figures`, which chooses between
 * loading dots, amounts, and dashes with a retry button. Amounts come in as cents and become text
 * in one helper, so a missing one looks the same wherever it stands. Nothing is loaded here:
 * figures, failure and handlers all come from the parent.
 */
import Feather from '@expo/vector-icons/Feather'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing, touchSize } from '@/constants/layout'
import { type Cents, groupedText } from '@/utils/money'
import { Button, type FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { ThemedText } from '../ui/text/themed-text'
import { type BalanceFigures, describeArrival } from './balance'

/**
 * The name does three jobs: it is the React key, so it must be unique in the list, it gives the
 * label, and it decides which button is the primary one. `unknown` as the result lets a handler
 * return a promise.
 */
export type BalanceAction = { name: string; icon: FeatherName; onPress(): unknown; disabled: boolean }

type Props = {
  /** Undefined until they have loaded. */
  figures: BalanceFigures | undefined
  /** True if they can't be read. */
  hasFailed: boolean
  onRetry(): unknown
  actions: BalanceAction[]
  /** Without it there is no settings button. */
  onSettingsPress(): void
  /**
   * Greys out the settings button but leaves it in its place.
   */
  settingsDisabled: boolean
}

/** The top of the payments tab: the balance of her Stripe account, and what she can do with it. */
export function BalanceCard({ actions, onSettingsPress, settingsDisabled, ...balance }: Props) {
  // The inset is added to the card's own padding, not put above the card, so its background
  // reaches up behind the status bar.
  const { top } = useSafeAreaInsets()
  return (
    <>
      <View style={[styles.card, { paddingTop: top + spacing.m }]}>
        <View style={styles.content}>
          <View style={styles.header}>
            <View style={styles.corner} />
            <ThemedText role="heading" type="caption" weight="600" style={styles.title}>
              Available Balance
            </ThemedText>
            <View style={styles.corner}>
              <Pressable
                label="Payment settings"
                haptic
                disabled={settingsDisabled}
                hitSlop={8}
                onPress={onSettingsPress}
                style={[styles.settings, settingsDisabled && styles.faded]}
              >
                <Feather
                  name="settings"
                  size={16}
                  color={settingsDisabled ? Colors.textTertiary : Colors.textPrimary}
                />
              </Pressable>
            </View>
          </View>
          <View style={styles.panel}>
            <Figures {...balance} />
          </View>
        </View>
      </View>
      <View style={styles.actions}>
        {actions.map(action => (
          <ActionButton key={action.name} {...action} />
        ))}
      </View>
    </>
  )
}

/**
 * Figures win over a failure: if reading fails while older ones are still passed in, they stay on
 * screen and no retry button appears.
 */
function Figures({ figures, hasFailed, onRetry }: Pick<Props, 'figures' | 'hasFailed' | 'onRetry'>) {
  // Neither figures nor a failure means that loading is still going on. Without the second check a
  // failure would show the dots for good.
  if (!figures && !hasFailed) {
    return (
      <View role="progressbar" aria-label="Loading" style={styles.dots}>
        {[0, 150, 300].map(delay => (
          <PulsingDot key={delay} delay={delay} />
        ))}
      </View>
    )
  }
  // After a failure there are no figures to take the date from. The empty object makes it
  // undefined, and the explanation then leaves out the arrival.
  const { arrivalDate } = figures ?? {}
  return (
    <>
      <View style={styles.available}>
        {figures && (
          <ThemedText type="subtitle" color="textSecondary" weight="600">
            $
          </ThemedText>
        )}
        <ThemedText numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
          {textOf(figures?.available)}
        </ThemedText>
      </View>
      {!figures && <Button kind="plain" label="Try again" onPress={onRetry} />}
      <View style={styles.line} />
      <View style={styles.columns}>
        <Column
          label="Incoming"
          amount={figures?.pending}
          color={Colors.success}
          explanation="Funds from recent payments that are being processed and will be available to payout soon."
        />
        <View style={styles.between} />
        <Column
          label="In Transit"
          amount={figures?.inTransit}
          color={Colors.warningDark}
          explanation={
            arrivalDate
              ? `Funds transferred from your Stripe balance, on the way to your bank. Estimated arrival: ${describeArrival(arrivalDate)}`
              : 'Funds transferred from your Stripe balance, on the way to your bank account.'
          }
        />
      </View>
    </>
  )
}

/**
 * Compares with undefined because 0 is a real balance: a test for truth would turn an empty
 * account into a dash.
 */
const textOf = (amount: Cents | undefined) => (amount === undefined ? '—' : groupedText(amount))

type ColumnProps = { label: string; amount: Cents | undefined; color: string; explanation: string }

/**
 * The dollar sign and the colour depend on a known amount. An unknown one is a bare dash in the
 * text's usual colour, so it can't be taken for money.
 */
const Column = ({ label, amount, color, explanation }: ColumnProps) => (
  <View style={styles.column}>
    <View style={styles.columnHead}>
      <ThemedText type="caption">{label}</ThemedText>
      <InfoTooltip text={explanation} iconSize={9} maxWidth={200} />
    </View>
    <ThemedText type="defaultSemiBold" style={amount !== undefined && { color }}>
      {amount !== undefined && '$'}
      {textOf(amount)}
    </ThemedText>
  </View>
)

/**
 * Fades one dot between 0.3 and 1 for as long as it is mounted. The animation lives in a shared
 * value, so it runs without rendering again.
 */
function PulsingDot({ delay }: { delay: number }) {
  const opacity = useSharedValue(0.3)
  useEffect(() => {
    const timing = { duration: 400, easing: Easing.inOut(Easing.ease) }
    // -1 repeats without end, and since a round ends at the 0.3 it began with, there is no jump.
    // The delay lies inside the repeat and counts in each round: with 0 a round takes 800 ms, with
    // 150 it takes 950 and with 300 it takes 1100.
    opacity.set(
      withRepeat(withSequence(withDelay(delay, withTiming(1, timing)), withTiming(0.3, timing)), -1),
    )
  }, [opacity, delay])
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }))
  return <Animated.View style={[styles.dot, pulse]} />
}

function ActionButton({ name, icon, onPress, disabled }: BalanceAction) {
  // Compared letter by letter, so an action renamed or written in small letters gets the secondary
  // look.
  const isPrimary = name === 'TRANSFER'
  // "TRANSFER" becomes "T" plus "ransfer". Only the first letter stays large, also in a name of
  // several words.
  const label = name.charAt(0) + name.slice(1).toLowerCase()
  // Disabled is asked first, so a disabled primary button gets the grey text too, not the light
  // one meant for its dark ground.
  const color = disabled ? Colors.textTertiary : isPrimary ? Colors.background : Colors.textPrimary
  return (
    <Pressable
      label={label}
      haptic
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.action,
        isPrimary ? styles.primary : styles.secondary,
        disabled && { opacity: isPrimary ? 0.35 : 0.4 },
      ]}
    >
      <Feather name={icon} size={15} color={color} />
      <ThemedText type="label" weight="600" style={{ color }}>
        {label}
      </ThemedText>
    </Pressable>
  )
}

/**
 * The empty corner on the left is as wide as the one with the settings button, which keeps the
 * title in the middle. With a `hitSlop` of 8 on each side, the button of 28 can be touched over 28
 * + 16 = 44.
 */
const cornerSize = 28

/**
 * In `actions` the direction comes after `column` is spread, so the buttons stay in a row whatever
 * that brings, and `flex: 1` gives them equal widths. `flexShrink` on the amount holds it to the
 * width left beside the dollar sign, so a long number is drawn smaller rather than running out of
 * the panel.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.l,
    borderBottomLeftRadius: radius.xl,
    borderBottomRightRadius: radius.xl,
    backgroundColor: Colors.backgroundTertiary,
  },
  content: { ...column, gap: spacing.m },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  corner: { width: cornerSize, minHeight: cornerSize },
  title: { flex: 1, letterSpacing: 1.5, textAlign: 'center', textTransform: 'uppercase' },
  settings: {
    width: cornerSize,
    height: cornerSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: cornerSize / 2,
    backgroundColor: Colors.background,
  },
  faded: { opacity: 0.5 },
  panel: {
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.background,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.05)',
  },
  dots: { height: 52, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.textTertiary },
  available: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'center', gap: 2 },
  amount: { flexShrink: 1, fontSize: 36, lineHeight: 44, fontWeight: '700', color: Colors.textPrimary },
  line: { height: 1, marginVertical: spacing.m, backgroundColor: Colors.borderLight },
  columns: { flexDirection: 'row', gap: spacing.m },
  between: { width: 1, backgroundColor: Colors.borderLight },
  column: { flex: 1, alignItems: 'center', gap: 2 },
  columnHead: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  actions: {
    ...column,
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
  },
  action: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderRadius: radius.m,
  },
  primary: { backgroundColor: Colors.textPrimary },
  secondary: { backgroundColor: Colors.background, boxShadow: '0 1px 4px rgba(0, 0, 0, 0.15)' },
})
