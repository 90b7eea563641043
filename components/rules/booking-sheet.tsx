/*
 * Loads the booking rules and frames a form for them with Cancel and Done. The caller's function
 * draws the form from the current values and sends changes back through rules.change, while Done
 * calls rules.save. Done stays disabled until values are there and something has changed.
 */
import type { ReactElement } from 'react'
import { useLeave } from '@/hooks/use-leave'
import type { BookingPreferences } from '@/services/rules/preferences'
import { FormScreen } from '../ui/forms/form-screen'
import { ReadsWait } from '../ui/forms/settings-page'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { useBookingRules } from './use-booking-rules'

type Props = {
  title: string
  /**
   * A function instead of ready elements, because it is called only once the values have loaded.
   * The form inside therefore never has to handle missing preferences.
   */
  children(
    preferences: BookingPreferences,
    change: (change: Partial<BookingPreferences>) => void,
  ): ReactElement
}

/** A sheet with some of her booking rules. */
export function BookingSheet({ title, children }: Props) {
  const leave = useLeave()
  const { reads, values, ...rules } = useBookingRules({ failure: 'Failed to save booking preferences' })
  return (
    <SheetScreen
      title={title}
      leave={{ label: 'Cancel', onPress: leave }}
      action={{
        label: rules.isSaving ? 'Saving' : 'Done',
        busy: rules.isSaving,
        disabled: !values || !rules.hasChanges,
        onPress: rules.save,
      }}
    >
      <FormScreen isResting={rules.isSaving}>
        {values ? (
          children(values, rules.change)
        ) : (
          <ReadsWait reads={reads} failure="Failed to load booking preferences" />
        )}
      </FormScreen>
    </SheetScreen>
  )
}
