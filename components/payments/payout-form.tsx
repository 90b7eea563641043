/*
 * Draws the transfer form, while the amount, the method and the state of sending belong to the
 * parent. What she types passes through cleanAmount and goes up by onChange; the text that comes
 * back is read by readPayout on each render, so the sum is derived and not stored. The sum feeds
 * the error message and the breakdown, and the method decides on the fee and on whether an arrival
 * estimate is shown. Whether the transfer may go ahead is for the parent to say.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { PayoutMethod } from '@/services/money/payouts'
import { type Cents, cents, formatMoney } from '@/utils/money'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { FigureInput } from '../ui/fields/figure-input'
import { FormFooter } from '../ui/forms/form-footer'
import { FormScreen } from '../ui/forms/form-screen'
import { ThemedText } from '../ui/text/themed-text'
import { cleanAmount, getInstantFee, noAmount, readPayout } from './payout-amounts'
import { getStandardTransferDelayWarning, getStandardTransferEstimate } from './transfer-estimate'

type Props = {
  method: PayoutMethod
  /** As she types it. */
  amount: string
  /**
   * Carries only the part that changed, so the parent has to merge it into what it holds.
   * Replacing the whole would lose the amount when she picks a method.
   */
  onChange(part: { method?: PayoutMethod; amount?: string }): void
  transferable: Cents
  /** How much can be sent this way right now. */
  limit: Cents
  /** Why it can't be sent, or why the last try failed. */
  message?: string
  /** True while she can't change anything, for instance because the money is being sent. */
  isResting: boolean
  /**
   * The form doesn't compare the amount with the limit before it calls onConfirm, so this flag has
   * to cover that.
   */
  canConfirm: boolean
  isSending: boolean
  onConfirm(): unknown
}

/** Lets her transfer money to her bank, either free within days or at once for a fee. */
export function PayoutForm({ method, amount, onChange, transferable, limit, ...sending }: Props) {
  const { isResting, canConfirm, isSending, onConfirm } = sending
  // True while the amount field has the focus, whether or not she has pressed a key yet.
  const [isTyping, setTyping] = useState(false)
  const sum = readPayout(amount)
  // An unreadable amount such as "12,50" isn't reported until she leaves the field, as it may only
  // be half typed. After that, this message goes before the parent's, which would otherwise speak
  // about a sum that can't be read.
  const message = sum === undefined && !isTyping ? noAmount : sending.message
  return (
    <FormScreen
      isResting={isResting}
      footer={
        <FormFooter
          label={`Confirm ${method} payout`}
          disabled={!canConfirm}
          busy={isSending}
          restingOpacity={0.6}
          onPress={onConfirm}
        >
          {message && <Hint tone="error" text={message} />}
        </FormFooter>
      }
    >
      <View style={styles.amount}>
        <View style={styles.line}>
          <ThemedText aria-hidden maxFontSizeMultiplier={1} style={styles.figure}>
            $
          </ThemedText>
          <FigureInput
            label="Amount"
            placeholder="0.00"
            inputMode="decimal"
            editable={!isResting}
            selectTextOnFocus
            // The amount is large already, and she has to see all of it.
            maxFontSizeMultiplier={1}
            onFocus={() => setTyping(true)}
            onBlur={() => setTyping(false)}
            value={amount}
            onChangeText={typed => {
              // "$12.5" comes out as "12.5". For "12.345" the result is undefined, no change goes
              // up, and the field keeps the amount it had because its value comes from the parent.
              const text = cleanAmount(typed)
              // Compared with undefined because an emptied field is a valid change. A plain truth
              // test would stop her from deleting the last digit.
              if (text !== undefined) onChange({ amount: text })
            }}
            style={styles.figure}
          />
        </View>
        <ThemedText type="small">Transferable balance: {formatMoney(transferable)}</ThemedText>
        {limit < transferable && <ThemedText type="small">{formatMoney(limit)} can be sent now.</ThemedText>}
      </View>
      <View role="radiogroup" aria-label="Method" style={styles.methods}>
        {methods.map(one => (
          <Method
            key={one.method}
            {...one}
            isSelected={one.method === method}
            isResting={isResting}
            onPress={() => onChange({ method: one.method })}
          />
        ))}
      </View>
      {sum ? <Breakdown method={method} amount={sum} /> : null}
      {method === 'standard' && <Arrival />}
    </FormScreen>
  )
}

/**
 * The icon and colour are for the unselected state; a selected method shows a tick in the primary
 * colour.
 */
type MethodOption = { method: PayoutMethod; title: string; time: string; icon: FeatherName; color: string }

/**
 * The times are fixed texts for choosing between the two. The arrival shown further down for a
 * standard transfer is worked out from the current date.
 */
const methods: MethodOption[] = [
  { method: 'standard', title: 'Standard', time: '2-4 days', icon: 'clock', color: Colors.icon },
  { method: 'instant', title: 'Instant', time: '~30 min', icon: 'zap', color: '#10b981' },
]

type MethodProps = MethodOption & { isSelected: boolean; isResting: boolean; onPress(): void }

const Method = ({ title, time, icon, color, isSelected, isResting, onPress }: MethodProps) => (
  <Pressable
    role="radio"
    label={`${title}, ${time}`}
    checked={isSelected}
    disabled={isResting}
    haptic
    onPress={onPress}
    style={[styles.method, isSelected && styles.selected]}
  >
    <Feather
      name={isSelected ? 'check-circle' : icon}
      size={20}
      color={isSelected ? Colors.primary : color}
    />
    <View style={styles.methodTexts}>
      <ThemedText numberOfLines={1} adjustsFontSizeToFit type="body" weight="600">
        {title}
      </ThemedText>
      <ThemedText type="small">{time}</ThemedText>
    </View>
  </Pressable>
)

/**
 * Shows what is taken off and what is left. The form draws it only for a readable sum other than
 * zero.
 */
function Breakdown({ method, amount }: { method: PayoutMethod; amount: Cents }) {
  // For 100 dollars sent instantly, 10,000 cents give 175 + 30 = 205, so the fee is 2.05 and she
  // receives 97.95. For 30 cents the fee rounds to 31, and Math.max below shows zero instead of
  // minus one cent.
  const fee = method === 'instant' ? getInstantFee(amount) : cents(0)
  return (
    <View style={styles.card}>
      <Row label="Transfer amount" value={formatMoney(amount)} />
      {method === 'instant' ? (
        <Row label="Instant payout fee" value={`-${formatMoney(fee)}`} />
      ) : (
        <Row label="" value="Free" />
      )}
      <View style={styles.divider} />
      <Row label="You'll receive" value={formatMoney(cents(Math.max(0, amount - fee)))} isResult />
    </View>
  )
}

/**
 * The label is drawn even when empty, as in the row for "Free". Without that first child, the
 * row's space-between would put the value on the left.
 */
const Row = ({ label, value, isResult }: { label: string; value: string; isResult?: boolean }) => (
  <View style={styles.row}>
    <ThemedText type="hint" style={styles.rowLabel}>
      {label}
    </ThemedText>
    <ThemedText type="label" weight="500" style={isResult && styles.result}>
      {value}
    </ThemedText>
  </View>
)

/** Says when a standard transfer arrives. The estimate is made once, when she chooses that method. */
function Arrival() {
  // Held in state so that the estimate doesn't shift while she types. Switching to instant removes
  // this component, so coming back to standard starts from a new time.
  const [now] = useState(() => new Date())
  const estimate = getStandardTransferEstimate(now)
  const warning = getStandardTransferDelayWarning(now, estimate)
  // A warning replaces the plain estimate and brings its own arrival range, so only one of the two
  // ranges is ever on screen.
  if (!warning) return <Hint tone="info" title="Estimated arrival" text={estimate.arrivalRange} />
  const { title, arrivalRange, message } = warning
  return <Hint tone="warning" title={title} text={`Est. arrival: ${arrivalRange}\n${message}`} />
}

/**
 * With `as const`, the icons keep their exact names, which Feather's name property asks for, and
 * the keys become the tones that Hint accepts.
 */
const tones = {
  info: { icon: 'info', color: '#475569', fill: '#F1F5F9' },
  warning: { icon: 'alert-circle', color: '#92400e', fill: '#FEF3C7' },
  error: { icon: 'alert-triangle', color: '#b91c1c', fill: '#FEE2E2' },
} as const

/**
 * Only an error gets the alert role, so that screen readers can announce a failed transfer.
 * Estimates and delay warnings are ordinary text.
 */
function Hint({ tone, title, text }: { tone: keyof typeof tones; title?: string; text: string }) {
  const { icon, color, fill } = tones[tone]
  return (
    <View role={tone === 'error' ? 'alert' : undefined} style={[styles.hint, { backgroundColor: fill }]}>
      <Feather name={icon} size={18} color={color} />
      <View style={styles.hintTexts}>
        {title && (
          <ThemedText type="label" weight="600" style={{ color }}>
            {title}
          </ThemedText>
        )}
        <ThemedText type="small" style={{ color }}>
          {text}
        </ThemedText>
      </View>
    </View>
  )
}

/**
 * `figure` dresses both the dollar sign and the typed amount, so they stay the same size and level
 * with each other.
 */
const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: spacing.xs },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: spacing.xs,
    borderBottomWidth: 2,
    borderColor: Colors.primary,
  },
  figure: { fontSize: 44, lineHeight: 56, fontWeight: '700', color: Colors.textPrimary },
  methods: { flexDirection: 'row', gap: spacing.m },
  method: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderWidth: 1.5,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
  },
  selected: { borderColor: Colors.primary },
  methodTexts: { flexShrink: 1 },
  card: { padding: spacing.l, borderRadius: radius.m, backgroundColor: Colors.cardHighlight },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.m, paddingVertical: spacing.xs },
  rowLabel: { flexShrink: 1 },
  result: { fontWeight: '700', color: '#047857' },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: spacing.xs, backgroundColor: Colors.border },
  hint: { flexDirection: 'row', gap: spacing.m, padding: spacing.m, borderRadius: radius.m },
  hintTexts: { flex: 1, gap: 2 },
})
