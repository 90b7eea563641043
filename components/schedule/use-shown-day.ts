import { useEffect, useState } from 'react'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { formatDateForDB } from '@/utils/dates'
import type { ScheduleViewName } from './schedule-view'

/** `day` is null while she stays on today, so that it moves on with the date. */
type Shown = { view: ScheduleViewName; day: string | null }

const names: unknown[] = ['list', 'day', 'week', 'month'] satisfies ScheduleViewName[]

const isViewName = (value: unknown): value is ScheduleViewName => names.includes(value)

/** Earlier versions stored the instant of midnight instead of the day. */
function readDay(stored: unknown): string | null {
  if (typeof stored !== 'string') return null
  if (/^\d{4}-\d\d-\d\d$/.test(stored)) return stored
  const midnight = new Date(stored)
  return Number.isNaN(midnight.getTime()) ? null : formatDateForDB(midnight)
}

function readShown(view: unknown, date: unknown): Shown {
  const isKept = view !== 'list' && view !== 'month'
  return { view: isViewName(view) ? view : 'day', day: isKept ? readDay(date) : null }
}

/**
 * The view and the day she is looking at, kept for the next time she opens the app. Undefined until they have been read
 * from the phone.
 */
export function useShownDay(today: string) {
  const [shown, setShown] = useState<Shown>()
  useEffect(() => {
    void Promise.all([readEntry('lastScheduleView'), readEntry('lastScheduleDate')]).then(([view, date]) =>
      // If a link has opened a day in the meantime, that one stays.
      setShown(linked => linked ?? readShown(view, date)),
    )
  }, [])

  useEffect(() => {
    if (!shown) return
    const { view, day } = shown
    const timer = setTimeout(() => {
      void writeEntry('lastScheduleView', view)
      void writeEntry('lastScheduleDate', day)
    }, 300)
    return () => clearTimeout(timer)
  }, [shown])

  const show = (changes: Partial<Shown>) =>
    setShown(before => {
      const after = { view: 'day' as const, day: null, ...before, ...changes }
      return { ...after, day: after.day === today ? null : after.day }
    })
  return { shown, show }
}
