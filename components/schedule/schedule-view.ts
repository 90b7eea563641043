import type { VacationBlock } from '@/services/appointments/hours'

export type ScheduleViewName = 'list' | 'day' | 'week' | 'month'

/**
 * What every view of the schedule receives. Each view reads its own appointments with `useCalendar`, and is mounted
 * anew when a new day begins or the phone changes its time zone. Days are text ("yyyy-MM-dd").
 */
export type ScheduleViewProps = {
  /** The chosen day. Views follow it as soon as it changes. */
  selectedDate: string
  /** Called when she moves to another day. */
  onDateChange(day: string): void
  /** Called with its first day when she moves to another month without choosing a day in it. */
  onMonthChange(month: string): void
  setCurrentView(view: ScheduleViewName): void
  /** Called when she wants to book on a day, and perhaps at a time ("HH:mm"). */
  onAddAppointment(day: string, time?: string): void
  onEditVacationBlock(block: VacationBlock): void
  /** Called when she pulls down to reload everything. */
  onRefresh(): void
}
