/*
 * Lets her put a time together from three rows of radio buttons: hour, quarter and half of the
 * day. The starting time is split into these three parts on mount, and each render joins them
 * again into one "HH:mm" string. That string feeds both the large preview and the confirm button,
 * so what she sees is what the caller receives. Nothing is reported before she confirms.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { formatDisplayTime, minutesOfDay } from '@/utils/dates'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { Dialog } from '../../ui/layers/dialog'
import { SpokenText } from '../../ui/text/spoken-text'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  /** What the time is for. */
  title: string
  /** "HH:mm" */
  initialTime: string
  onCancel(): void
  /** `time` is "HH:mm". */
  onConfirm(time: string): void
}

/**
 * Twelve comes first and has the value 0, so that adding the half of the day gives the right hour:
 * 12 AM is 0 + 0 = 0 and 12 PM is 12 + 0 = 12.
 */
const hours = [12, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11].map(hour => ({ value: hour % 12, label: String(hour) }))
const quarters = [0, 15, 30, 45].map(value => ({ value, label: `:${String(value).padStart(2, '0')}` }))
const halves = [
  { value: 0, label: 'AM' },
  { value: 12, label: 'PM' },
]

/** A dialog for choosing a time in steps of a quarter of an hour. It is open for as long as it is mounted. */
export function TimePicker({ title, initialTime, onCancel, onConfirm }: Props) {
  // Counts from midnight. The three states below read it on the first render alone, so a later
  // change of `initialTime` doesn't move the selection.
  const minutes = minutesOfDay(initialTime)
  const [hour, setHour] = useState(Math.floor(minutes / 60) % 12)
  // Rounds down to a quarter that has a button. "13:50" is 830 minutes, which gives hour 1,
  // quarter 45 and half 12, so the dialog opens at "13:45", and confirming it unchanged returns
  // that.
  const [quarter, setQuarter] = useState(Math.floor((minutes % 60) / 15) * 15)
  const [half, setHalf] = useState(minutes < 12 * 60 ? 0 : 12)
  // Padding keeps two digits in both parts: half 0, hour 9 and quarter 0 become "09:00".
  const time = [half + hour, quarter].map(part => String(part).padStart(2, '0')).join(':')
  return (
    <Dialog label={title} onClose={onCancel}>
      <View>
        <ThemedText type="hint" style={styles.title}>
          {title}
        </ThemedText>
        <SpokenText aria-live="polite" style={styles.time}>
          {formatDisplayTime(time)}
        </SpokenText>
      </View>
      <Choice label="Hour" options={hours} value={hour} onChange={setHour} />
      <Choice label="Minutes" options={quarters} value={quarter} onChange={setQuarter} />
      <Choice label="Half of the day" options={halves} value={half} onChange={setHalf} />
      <View style={styles.buttons}>
        <Button label="Cancel" kind="secondary" onPress={onCancel} style={styles.button} />
        <Button label="Confirm" onPress={() => onConfirm(time)} style={styles.button} />
      </View>
    </Dialog>
  )
}

type ChoiceProps = {
  label: string
  options: { value: number; label: string }[]
  value: number
  onChange(value: number): void
}

/**
 * One row of options of which the one equal to `value` is checked. The selection lives in
 * TimePicker, so a press merely reports the option's value.
 */
const Choice = ({ label, options, value, onChange }: ChoiceProps) => (
  <View role="radiogroup" aria-label={label} style={styles.options}>
    {options.map(option => {
      const checked = option.value === value
      return (
        <Pressable
          key={option.value}
          role="radio"
          label={option.label}
          checked={checked}
          haptic
          onPress={() => onChange(option.value)}
          style={[styles.option, checked && styles.checked]}
        >
          <ThemedText weight="500" style={checked && styles.checkedText}>
            {option.label}
          </ThemedText>
        </Pressable>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  title: { textAlign: 'center' },
  time: { fontSize: fontSize.title, lineHeight: 42, fontWeight: '700', textAlign: 'center' },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  // Six to a line, or fewer when text is large.
  option: {
    flexGrow: 1,
    flexBasis: '14%',
    minHeight: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: Colors.backgroundTertiary,
  },
  checked: { backgroundColor: Colors.primaryDark },
  checkedText: { fontWeight: '700', color: Colors.textInverse },
  buttons: { flexDirection: 'row', gap: spacing.m, marginTop: spacing.s },
  button: { flex: 1, paddingHorizontal: spacing.s },
})
