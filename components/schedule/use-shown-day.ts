import { useEffect, useState } from 'react'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { formatDateForDB } from '@/utils/dates'
import type { ScheduleViewName } from './schedule-view'

/**
 * `day` is null while she stays on today, so that it moves on with the date. `chosenOn` is the date on which she chose
 * another day.
 */
type Shown = { view: ScheduleViewName; day: string | null; chosenOn: string | null }

const names: unknown[] = ['list', 'day', 'week', 'month'] satisfies ScheduleViewName[]

const isViewName = (value: unknown): value is ScheduleViewName => names.includes(value)

/** Earlier versions stored the instant of midnight instead of the day. */
function readDay(stored: unknown): string | null {
  if (typeof stored !== 'string') return null
  if (/^\d{4}-\d\d-\d\d$/.test(stored)) return stored
  const midnight = new Date(stored)
  return Number.isNaN(midnight.getTime()) ? null : formatDateForDB(midnight)
}

function readShown(view: unknown, date: unknown, chosenOn: unknown): Shown {
  const isKept = view !== 'list' && view !== 'month'
  return {
    view: isViewName(view) ? view : 'day',
    day: isKept ? readDay(date) : null,
    chosenOn: readDay(chosenOn),
  }
}

/** A day that is over gives way to today, unless she has chosen it today to look something up. */
const hasPassed = ({ day, chosenOn }: Shown, today: string) =>
  day !== null && day < today && chosenOn !== today

/**
 * The view and the day she is looking at, kept for the next time she opens the app. Undefined until they have been read
 * from the phone.
 */
export function useShownDay(today: string) {
  const [shown, setShown] = useState<Shown>()
  useEffect(() => {
    const keys = ['lastScheduleView', 'lastScheduleDate', 'lastScheduleChosenOn']
    void Promise.all(keys.map(readEntry)).then(([view, date, chosenOn]) =>
      // If a link has opened a day in the meantime, that one stays.
      setShown(linked => linked ?? readShown(view, date, chosenOn)),
    )
  }, [])

  useEffect(() => {
    if (!shown) return
    const { view, day, chosenOn } = shown
    const timer = setTimeout(() => {
      void writeEntry('lastScheduleView', view)
      void writeEntry('lastScheduleDate', day)
      void writeEntry('lastScheduleChosenOn', chosenOn)
    }, 300)
    return () => clearTimeout(timer)
  }, [shown])

  const show = ({ view, day }: Partial<Omit<Shown, 'chosenOn'>>) =>
    setShown((before = { view: 'day', day: null, chosenOn: null }) => ({
      view: view ?? before.view,
      // Another view of the same day is no new choice.
      ...(day === undefined
        ? { day: before.day, chosenOn: before.chosenOn }
        : { day: day === today ? null : day, chosenOn: today }),
    }))
  return { shown: shown && hasPassed(shown, today) ? { ...shown, day: null } : shown, show }
}
