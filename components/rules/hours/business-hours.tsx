import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { changeBusinessHours, hoursMapQuery } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { checkWeek, DAYS_OF_WEEK, newDay } from '@/utils/weekly-hours'
import { SettingsPage, SettingsWait } from '../../ui/settings-page'
import { DayCard } from './day-card'

/** When she works, and her breaks. The day that she came for is open for editing. */
export function BusinessHoursScreen({ day: wanted = '' }: { day?: string }) {
  const userId = useUserId()
  const week = useRecent(hoursMapQuery(userId))
  const settings = useSettings(week.data, {
    save: days => changeBusinessHours(userId, days),
    failure: 'Failed to save business hours. Please try again.',
  })
  const { values, change } = settings

  const wantedDay = DAYS_OF_WEEK.find(day => day.toLowerCase() === wanted.toLowerCase())
  const [expanded, setExpanded] = useState(wantedDay)
  const isRead = values !== undefined
  const openWantedDay = useEffectEvent(() => {
    if (wantedDay && !values?.[wantedDay]) change({ [wantedDay]: newDay })
  })
  useEffect(() => {
    if (isRead) openWantedDay()
  }, [isRead])

  if (!values) return <SettingsWait reads={[week]} failure="Failed to load business hours" />

  const save = async () => {
    const problem = checkWeek(values)
    if (problem) showAlert(problem.title, problem.message)
    else await settings.save()
  }
  return (
    <SettingsPage title="Business Hours" settings={{ ...settings, save }}>
      <View style={styles.days}>
        {DAYS_OF_WEEK.map(day => {
          const hours = values[day]
          return (
            <DayCard
              key={day}
              day={day}
              hours={hours}
              expanded={day === expanded}
              onExpand={() => setExpanded(day === expanded ? undefined : day)}
              onToggle={isOpen => change({ [day]: isOpen ? newDay : null })}
              onTimeChange={(which, time) =>
                change({ [day]: hours && { ...hours, [`${which}_time`]: time } })
              }
              onBreakChange={breaks => change({ [day]: hours && { ...hours, breaks } })}
            />
          )
        })}
      </View>
    </SettingsPage>
  )
}

const styles = StyleSheet.create({ days: { gap: spacing.s } })
