export type CalendarEvent = {
  title: string
  notes: string
  location: string
  startDate: Date
  endDate: Date
}

export type Calendar = {
  /** Whether the system has a sheet of its own for new events. */
  hasEventSheet: boolean
  /**
   * Opens the sheet, filled in. "refused": she has just said no. "denied": she said no earlier and won't be asked
   * again.
   */
  openEventSheet(event: CalendarEvent): Promise<'opened' | 'refused' | 'denied'>
}
