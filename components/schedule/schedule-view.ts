import type { VacationBlock } from '@/services/appointments/hours'

export type ScheduleViewName = 'list' | 'day' | 'week' | 'month'

/**
 * What every view of the schedule receives. Each view reads its own appointments with `useCalendar`, and is mounted
 * anew when a new day begins.
 */
export type ScheduleViewProps = {
  /** Midnight at the start of the chosen day. Views follow it as soon as it changes. */
  selectedDate: Date
  /** Called when she moves to another day. */
  onDateChange(day: Date): void
  /** Called when she moves to another month without choosing a day in it. */
  onMonthChange(month: Date): void
  setCurrentView(view: ScheduleViewName): void
  /** Called when she wants to book on a day ("yyyy-MM-dd"), and perhaps at a time ("HH:mm"). */
  onAddAppointment(day: string, time?: string): void
  onEditVacationBlock(block: VacationBlock): void
  /** Called when she pulls down to reload everything. */
  onRefresh(): void
}
