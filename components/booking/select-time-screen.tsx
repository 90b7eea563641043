/*
 * Lists the times of one day in a sheet and returns the one she presses. `usePicker` supplies the
 * question and takes the answer. `Times` combines two sources, the availability of each slot and
 * the time she has blocked out, and shows rows only once it has both. Each row then turns its
 * flags into warnings, and only an overlap with another appointment disables it.
 */
import Feather from '@expo/vector-icons/Feather'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useBlockedTime } from '@/hooks/data/vacation-hours'
import { usePicker } from '@/hooks/use-choice'
import { createDateFromParts, formatDisplayTime, minutesOfDay } from '@/utils/dates'
import { isTimeSlotBlocked } from '@/utils/vacation'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Tick } from '../ui/fields/tick-row'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'
import type { UnrestrictedSlot } from './free-times'
import { TimesFailed } from './times-failed'
import { useAvailability } from './use-availability'

/** The sheet that a `CustomTimeSelector` opens. */
export function SelectTimeScreen() {
  const { asked, choose } = usePicker('/main/(tabs)/to-do/appointment-modals/select-time')
  // Nothing but the titled sheet is shown while there is no question to answer.
  return <SheetScreen title="Select Time">{asked && <Times {...asked} onChoose={choose} />}</SheetScreen>
}

type TimesProps = {
  day: string
  duration: number
  /**
   * May carry seconds: rows compare by the beginning of the text, so "14:30:00" selects the row
   * "14:30".
   */
  time: string
  except?: string
  onChoose(time: string): void
}

function Times({ day, duration, time: chosen, except, onChoose }: TimesProps) {
  const { bottom } = useSafeAreaInsets()
  const availability = useAvailability({ date: day, duration, except })
  const timeOff = useBlockedTime({ from: day, to: day })

  // Waits for the blocked time as well, because without it a row would appear with its "Blocked
  // Out" warning missing. Until then the list has no data and shows its loading or failed state.
  const slots = availability.state === 'known' && timeOff.data ? availability.unrestrictedSlots : undefined
  // Blocked time that was loaded before still counts when a later refresh fails, so the list stays
  // usable.
  const hasFailed = availability.state === 'failed' || (timeOff.isError && !timeOff.data)
  // Asks for both again, whichever of them failed.
  const retry = () => Promise.all([availability.recalculate?.(), timeOff.refetch()])
  // Opens at the full hour of the chosen time. 14:30 is 870 minutes, which is hour 14, and four
  // rows an hour make that index 56, the row for 14:00. Jumping there relies on `getItemLayout`,
  // as the rows above haven't been measured yet.
  return (
    <FlatList
      data={slots}
      keyExtractor={({ time }) => time}
      renderItem={({ item }) => (
        <Row
          slot={item}
          isDuringVacation={
            timeOff.data?.some(block => isTimeSlotBlocked(createDateFromParts(day, ''), item.time, block)) ??
            false
          }
          isSelected={chosen.startsWith(item.time)}
          onPress={() => onChoose(item.time)}
        />
      )}
      getItemLayout={(_, index) => ({ index, length: rowHeight, offset: rowHeight * index })}
      initialScrollIndex={slots && Math.floor(minutesOfDay(chosen) / 60) * 4}
      ListEmptyComponent={
        hasFailed ? (
          <TimesFailed onRetry={retry} />
        ) : (
          <View style={styles.loading}>
            <LoadingRows count={10} />
          </View>
        )
      }
      nestedScrollEnabled
      contentContainerStyle={{ paddingBottom: bottom + spacing.l }}
    />
  )
}

type RowProps = { slot: UnrestrictedSlot; isDuringVacation: boolean; isSelected: boolean; onPress(): void }

/** She may book outside her hours, in a break or in time that she has blocked out, but never two clients at once. */
function Row({ slot, isDuringVacation, isSelected, onPress }: RowProps) {
  const { time, available, isWithinBusinessHours, isDuringBreak, extendsIntoBreak } = slot
  const hints: Hint[] = []
  // At most one of these three applies, and a break outranks closing time. With a break from 12:00
  // to 13:00, closing at 18:00 and a length of 60 minutes, 11:30 gets "into break", 12:30 gets
  // "Break" and 17:30 gets "Closed", because it would end at 18:30.
  if (extendsIntoBreak) hints.push('into break')
  else if (isDuringBreak) hints.push('Break')
  else if (!isWithinBusinessHours) hints.push('Closed')
  // Added independently of the others, so a row can show two warnings.
  if (isDuringVacation) hints.push('Blocked Out')
  const text = formatDisplayTime(time)
  // A taken row is read out as "taken" in place of its warnings, and its badges are hidden too,
  // since she can't choose it anyway.
  return (
    <Pressable
      role="radio"
      label={[text, ...(available ? hints : ['taken'])].join(', ')}
      checked={isSelected}
      disabled={!available}
      haptic
      onPress={onPress}
      style={[styles.row, isSelected && styles.selected, !available && styles.taken]}
    >
      <ThemedText
        color={isSelected ? 'primary' : undefined}
        weight={isSelected ? 'bold' : undefined}
        style={styles.time}
      >
        {text}
      </ThemedText>
      {available && hints.map(hint => <HintBadge key={hint} hint={hint} />)}
      {available && isSelected && <Tick checked />}
    </Pressable>
  )
}

/** The icon and colour of each warning. */
const looks = {
  'into break': { icon: 'alert-triangle', color: Colors.warning },
  Break: { icon: 'coffee', color: Colors.warning },
  Closed: { icon: 'moon', color: Colors.textSecondary },
  'Blocked Out': { icon: 'slash', color: Colors.warning },
} satisfies Record<string, { icon: FeatherName; color: string }>

/**
 * Taken from the keys of `looks`, so a new warning needs an icon and a colour there before it can
 * be used. The key is also the text on the badge and in the spoken label.
 */
type Hint = keyof typeof looks

const HintBadge = ({ hint }: { hint: Hint }) => (
  <View style={[styles.hint, hint === 'into break' && styles.intoBreak]}>
    <Feather name={looks[hint].icon} size={14} color={looks[hint].color} />
    <ThemedText type="small" weight="500" style={{ color: looks[hint].color }}>
      {hint}
    </ThemedText>
  </View>
)

/**
 * Used by both the row's style and `getItemLayout`. The two must agree, or the list would open at
 * the wrong place: index 56 is expected at 2800.
 */
const rowHeight = 50

const styles = StyleSheet.create({
  loading: { paddingHorizontal: spacing.l },
  row: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.borderLight,
  },
  selected: { backgroundColor: Colors.highlight },
  taken: { opacity: 0.35 },
  time: { flex: 1 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  intoBreak: { paddingHorizontal: spacing.s, borderRadius: radius.s, backgroundColor: '#FFF6E9' },
})
