import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  /** In minutes; 0 while no service is chosen. */
  value: number
  onChange(minutes: number): void
}

const step = 15

/** After a full 24 hours the end would be the same time as the start, which counts as one hour. */
const longest = 24 * 60 - 1

/** Room for "10 hr 45 min". If it followed the text, the buttons would move away while she presses them. */
const textWidth = 96

/** The length of an appointment, which she changes in steps of 15 minutes. In large text, the buttons stand below it. */
export function AppointmentDuration({ value, onChange }: Props) {
  const { fontScale } = useWindowDimensions()
  return (
    <View style={styles.line}>
      <Feather name="clock" size={18} color={Colors.icon} />
      <ThemedText
        color={value === 0 ? 'textTertiary' : undefined}
        weight="500"
        style={[styles.text, { flexBasis: textWidth * fontScale }]}
      >
        {formatDuration(value)}
      </ThemedText>
      <View style={styles.steps}>
        <Step
          sign="−"
          label="15 minutes shorter"
          disabled={value <= step}
          onPress={() => onChange(value - step)}
        />
        <Step
          sign="+"
          label="15 minutes longer"
          disabled={value === 0 || value + step > longest}
          onPress={() => onChange(value + step)}
        />
      </View>
    </View>
  )
}

type StepProps = { sign: string; label: string; disabled: boolean; onPress(): void }

const Step = ({ sign, ...press }: StepProps) => (
  <Pressable repeats haptic style={[styles.step, press.disabled && styles.disabled]} {...press}>
    <ThemedText type="label" color="primaryDark" weight="600">
      {sign} 15min
    </ThemedText>
  </Pressable>
)

/** "45 min", "1 hr" or "1 hr 15 min". */
function formatDuration(minutes: number): string {
  if (minutes < 60) return `${minutes} min`
  const rest = minutes % 60
  return `${Math.floor(minutes / 60)} hr${rest ? ` ${rest} min` : ''}`
}

const styles = StyleSheet.create({
  line: {
    minHeight: touchSize + spacing.s,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    paddingLeft: spacing.m,
    paddingRight: spacing.xs,
    paddingVertical: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  text: { flexGrow: 1, flexShrink: 1 },
  steps: { flexDirection: 'row', gap: 6, marginLeft: 'auto' },
  step: {
    minHeight: touchSize,
    justifyContent: 'center',
    paddingHorizontal: spacing.s,
    borderRadius: radius.s,
    backgroundColor: Colors.background,
  },
  disabled: { opacity: 0.5 },
})
