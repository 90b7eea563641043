/*
 * Lists the weekdays as cards and turns what each card reports into a change of that one day. The
 * week itself belongs to the caller; the state here is which day is expanded, so at most one card
 * is open at a time.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { type BusinessHoursMap, DAYS_OF_WEEK, newDay } from '@/utils/weekly-hours'
import { DayCard } from './day-card'
import { findDay } from './use-week'

type Props = {
  week: BusinessHoursMap
  change(days: Partial<BusinessHoursMap>): void
  /** The day that is expanded at first. */
  day?: string
}

export function WeekEditor({ week, change, day: wanted }: Props) {
  const [expanded, setExpanded] = useState(findDay(wanted))
  return (
    <View style={styles.days}>
      {DAYS_OF_WEEK.map(day => {
        // Null on a day off. The time and break handlers then pass null on, so they can't create a
        // day with some of its fields absent.
        const hours = week[day]
        return (
          <DayCard
            key={day}
            day={day}
            hours={hours}
            expanded={day === expanded}
            onExpand={() => setExpanded(day === expanded ? undefined : day)}
            onToggle={isOpen => change({ [day]: isOpen ? newDay : null })}
            onTimeChange={(which, time) => change({ [day]: hours && { ...hours, [`${which}_time`]: time } })}
            onBreakChange={breaks => change({ [day]: hours && { ...hours, breaks } })}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({ days: { gap: spacing.s } })
