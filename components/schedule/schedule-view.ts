import type { VacationBlock } from '@/services/appointments/hours'

export type ScheduleViewName = 'list' | 'day' | 'week' | 'month'

/**
 * What every view of the schedule is given. Its appointments each reads itself, with `useCalendar`. It is made anew when
 * another day begins.
 */
export type ScheduleViewProps = {
  /** The midnight at which the chosen day begins. A view shows another day as soon as this one changes. */
  selectedDate: Date
  /** She has come to another day. */
  onDateChange(day: Date): void
  /** She has come to another month, of which no day is chosen yet. */
  onMonthChange(month: Date): void
  setCurrentView(view: ScheduleViewName): void
  /** She wants to book on that day, as "yyyy-MM-dd", and perhaps at that time, as "HH:mm". */
  onAddAppointment(day: string, time?: string): void
  onEditVacationBlock(block: VacationBlock): void
  /** She has pulled down to read it all again. */
  onRefresh(): void
}
