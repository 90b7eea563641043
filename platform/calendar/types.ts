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
  /** Opens it filled in. "refused": she doesn't allow it now. "denied": she said no earlier and isn't asked again. */
  openEventSheet(event: CalendarEvent): Promise<'opened' | 'refused' | 'denied'>
}
