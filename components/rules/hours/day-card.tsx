/*
 * Draws one weekday as a row with a checkbox and a summary, and below it the editor for opening
 * times and breaks once the day is both on and expanded. The hours and the expansion belong to the
 * parent, and this card keeps just the time being picked. A press on a chip sets `picked`, which
 * mounts the TimePicker, and a confirmed time goes through `take`, which either shows an alert or
 * reports the change upward. The new time appears when the parent passes down new `hours`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { Period } from '@/utils/business-hours'
import { checkWindow, type DayHours, type DayOfWeek, formatShortSpan, moveBreak } from '@/utils/weekly-hours'
import { Pressable } from '../../ui/buttons/pressable'
import { Tick } from '../../ui/fields/tick-row'
import { FadingOut } from '../../ui/layers/fading-out'
import { ThemedText } from '../../ui/text/themed-text'
import { BreakCard } from './break-card'
import { TimeChip } from './time-chip'
import { TimePicker } from './time-picker'

type Props = {
  day: DayOfWeek
  /** Null on a day off. */
  hours: DayHours | null
  expanded: boolean
  /**
   * Called to fold the card as well as to unfold it, so the parent has to treat it as a flip.
   */
  onExpand(): void
  onToggle(isOpen: boolean): void
  /** `time` is "HH:mm". */
  onTimeChange(which: 'start' | 'end', time: string): void
  /** Receives all breaks of the day. */
  onBreakChange(breaks: Period[]): void
}

const titles = {
  start: 'Opening time',
  end: 'Closing time',
  break_start: 'Start of the break',
  break_end: 'End of the break',
}

/**
 * `index` points into the day's breaks. The opening and closing times ignore it and pass 0.
 */
type Target = { kind: keyof typeof titles; index: number }

function timeOf(hours: DayHours, { kind, index }: Target): string {
  // If the break at `index` no longer exists, the day's own hours stand in, so there is still a
  // period to read.
  const period = kind === 'start' || kind === 'end' ? hours : (hours.breaks[index] ?? hours)
  // Both families of kinds share their endings: 'start' and 'break_start' read `start_time`, 'end'
  // and 'break_end' read `end_time`.
  return kind.endsWith('start') ? period.start_time : period.end_time
}

/** One weekday: whether she works, and when. Breaks always stay within the working hours. */
export function DayCard({ day, hours, expanded, onExpand, onToggle, onTimeChange, onBreakChange }: Props) {
  // The time that the picker is open for. Undefined means that the picker is closed.
  const [picked, setPicked] = useState<Target>()

  const take = (hours: DayHours, { kind, index }: Target, time: string) => {
    // Closes the picker before any check, so a refused time leaves the old one in place and she
    // has to press the chip again.
    setPicked(undefined)
    if (kind === 'start' || kind === 'end') {
      // Tests a copy with the new time in it against the existing breaks, before the parent hears
      // of it. For 'end' the key becomes `end_time`.
      const problem = checkWindow({ ...hours, [`${kind}_time`]: time }, hours.breaks)
      if (problem) showAlert(problem.title, problem.message)
      else onTimeChange(kind, time)
      return
    }
    const moved = moveBreak(hours, index, kind === 'break_start' ? 'start' : 'end', time)
    if (moved.problem) showAlert(moved.problem.title, moved.problem.message)
    else onBreakChange(moved.breaks)
  }

  // The summary has room for one break, so any further ones show up in the editor alone. On a day
  // off this is undefined and no break is mentioned.
  const [firstBreak] = hours?.breaks ?? []
  const summary = hours ? formatShortSpan(hours) : 'Closed'
  const pause = firstBreak && `Break: ${formatShortSpan(firstBreak)}`
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Pressable
          role="checkbox"
          label={`Open on ${day}`}
          checked={hours !== null}
          haptic
          onPress={() => {
            onToggle(!hours)
            // Folds an expanded card along with the switch, so a day that was just closed doesn't
            // stay the expanded one. A folded card stays folded when its day is switched on.
            if (expanded) onExpand()
          }}
          style={styles.tick}
        >
          <Tick checked={hours !== null} />
        </Pressable>
        <Pressable
          label={[day, summary, pause].filter(Boolean).join(', ')}
          expanded={expanded && hours !== null}
          haptic
          repeats
          onPress={() => {
            // The editor needs hours, so a press on a day off switches the day on first and
            // expands it with the same press.
            if (!hours) onToggle(true)
            onExpand()
          }}
          style={styles.summary}
        >
          <ThemedText type="defaultSemiBold" color={hours ? undefined : 'textSecondary'}>
            {day.slice(0, 3)}
          </ThemedText>
          {hours && (
            <View style={styles.times}>
              <ThemedText type="body" weight="500">
                {summary}
              </ThemedText>
              {pause && (
                <ThemedText type="small" style={styles.pause}>
                  {pause}
                </ThemedText>
              )}
            </View>
          )}
        </Pressable>
      </View>
      {hours && expanded && (
        <View style={styles.editor}>
          <View style={styles.window}>
            <TimeChip
              label="Opens"
              time={hours.start_time}
              onPress={() => setPicked({ kind: 'start', index: 0 })}
            />
            <ThemedText>-</ThemedText>
            <TimeChip
              label="Closes"
              time={hours.end_time}
              onPress={() => setPicked({ kind: 'end', index: 0 })}
            />
          </View>
          <BreakCard
            breaks={hours.breaks}
            onBreakChange={onBreakChange}
            onTimeSelect={(kind, index) => setPicked({ kind, index })}
          />
        </View>
      )}
      <FadingOut>
        {hours && picked && (
          <TimePicker
            title={titles[picked.kind]}
            initialTime={timeOf(hours, picked)}
            onCancel={() => setPicked(undefined)}
            onConfirm={time => take(hours, picked, time)}
          />
        )}
      </FadingOut>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  row: { flexDirection: 'row', alignItems: 'stretch' },
  tick: { width: touchSize + spacing.m, alignItems: 'center', justifyContent: 'center' },
  summary: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    paddingRight: spacing.l,
  },
  times: { flex: 1, alignItems: 'flex-end' },
  pause: { textAlign: 'right' },
  editor: { gap: spacing.l, paddingHorizontal: spacing.l, paddingBottom: spacing.l },
  window: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
})
