/*
 * Loads the week, holds the unsaved edits through useSettings and puts a check of the whole week
 * in front of saving.
 */
import { useEffect, useEffectEvent } from 'react'
import { changeBusinessHours, hoursMapQuery } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { checkWeek, DAYS_OF_WEEK, newDay } from '@/utils/weekly-hours'

/**
 * Ignores case and returns the spelling from DAYS_OF_WEEK, which is the one that works as a key of
 * the week.
 */
export const findDay = (wanted = '') => DAYS_OF_WEEK.find(day => day.toLowerCase() === wanted.toLowerCase())

/** Her week while she edits it. The day she came for is switched on, even if it was a day off. */
export function useWeek({ day, onSaved }: { day?: string; onSaved?(): void }) {
  const userId = useUserId()
  const read = useRecent(hoursMapQuery(userId))
  const settings = useSettings(read.data, {
    save: days => changeBusinessHours(userId, days),
    failure: 'Failed to save business hours. Please try again.',
    onSaved,
  })
  const { values, change } = settings

  const isRead = values !== undefined
  // An Effect Event sees the latest values without making the effect depend on them. Otherwise
  // switching the wanted day off again would switch it straight back on.
  const openWantedDay = useEffectEvent(() => {
    const wantedDay = findDay(day)
    if (wantedDay && !values?.[wantedDay]) change({ [wantedDay]: newDay })
  })
  useEffect(() => {
    if (isRead) openWantedDay()
  }, [isRead])

  return {
    ...settings,
    read,
    // Has to come after the spread, since it replaces the plain `save` of the settings.
    async save() {
      const problem = values && checkWeek(values)
      if (problem) showAlert(problem.title, problem.message)
      else await settings.save()
    },
  }
}
