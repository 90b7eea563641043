/*
 * Edits the weekly opening hours as a step of the setup. `useWeek` holds the values and saves
 * them, `useLastAnswer` fills the time until they are there, and "Next" saves only if something
 * has changed.
 */
import { useHeaderHeight } from 'expo-router/react-navigation'
import { hoursMapQuery } from '@/hooks/data/business-hours'
import { useLastAnswer } from '@/hooks/data/last-answer'
import { markTaskAsComplete } from '@/hooks/data/setup'
import { useUserId } from '@/hooks/data/user'
import { useWeek } from '../rules/hours/use-week'
import { WeekEditor } from '../rules/hours/week-editor'
import { FormScreen } from '../ui/forms/form-screen'
import { SaveFooter } from '../ui/forms/save-footer'
import { ReadsWait } from '../ui/forms/settings-page'
import { useSetupStepNavigation } from './use-setup-step'

export function SetupBusinessHoursScreen({ day }: { day?: string }) {
  const { goBack, goNext } = useSetupStepNavigation('hours')
  const week = useWeek({
    day,
    onSaved() {
      // Not awaited, so moving on doesn't wait for the mark.
      void markTaskAsComplete('hours')
      goNext()
    },
  })
  const { data, isCurrent } = useLastAnswer(hoursMapQuery(useUserId()), week.values)
  // An older answer is shown while the hours are being read, with the form at rest until they are
  // current. If the read fails, it gives way to the failure message.
  const shown = week.read.error && !isCurrent ? undefined : data
  return (
    <FormScreen
      top={useHeaderHeight()}
      isResting={week.isSaving || (shown !== undefined && !isCurrent)}
      footer={
        <SaveFooter
          saveText="Next"
          onSave={week.hasChanges ? week.save : goNext}
          onCancel={goBack}
          disabled={!week.values}
          loading={week.isSaving}
        />
      }
    >
      {shown ? (
        <WeekEditor week={shown} change={week.change} day={day} />
      ) : (
        <ReadsWait reads={[week.read]} failure="Failed to load business hours" />
      )}
    </FormScreen>
  )
}
