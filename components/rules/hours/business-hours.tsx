import { SettingsPage, SettingsWait } from '../../ui/forms/settings-page'
import { useWeek } from './use-week'
import { WeekEditor } from './week-editor'

/** Her working hours and breaks. `day` is the day she came for, opened for editing. */
export function BusinessHoursScreen({ day }: { day?: string }) {
  const week = useWeek({ day })
  if (!week.values) return <SettingsWait reads={[week.read]} failure="Failed to load business hours" />
  return (
    <SettingsPage title="Business Hours" settings={week}>
      <WeekEditor week={week.values} change={week.change} day={day} />
    </SettingsPage>
  )
}
