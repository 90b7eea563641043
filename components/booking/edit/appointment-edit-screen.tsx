/*
 * Lets her edit a booked visit and sends only what differs from it. `changedBooking` derives
 * everything on display from the visit, her edit and the menu at each render, so the form stores
 * no totals of its own. A try whose answer was lost is kept in state, and later edits are compared
 * with the visit from before that try. A successful save leaves the screen; a failed one stays on
 * it.
 */
import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { showToast } from '@/actions/toast'
import { changeAppointment } from '@/hooks/data/booking'
import { useMenu } from '@/hooks/data/menu'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { BookingChanges } from '@/services/appointments/booking'
import { hasFailed } from '@/utils/failure'
import { Field } from '../../ui/fields/field'
import { useSearchDropdown } from '../../ui/fields/search-dropdown'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { SheetScreen } from '../../ui/sheets/sheet-screen'
import { AppointmentAddOns } from '../appointment-add-ons'
import { AppointmentDuration } from '../appointment-duration'
import { Booked } from '../booked'
import { priceOf } from '../choice'
import { PackageServiceList } from '../package-service-list'
import { explainLoss, explainRefusal } from '../refusal'
import { changedBooking, type Edit } from './changed-booking'

/** Changes the services of an appointment, and how long it takes. */
export const AppointmentEditScreen = () => (
  <SheetScreen title="Change Service" leave={{ label: 'Back', icon: 'chevron-left', onPress: useLeave() }}>
    <Booked>{(appointment, isLoaded) => <EditForm appointment={appointment} isLoaded={isLoaded} />}</Booked>
  </SheetScreen>
)

type Props = { appointment: AppointmentRecord; isLoaded: boolean }

/** `before` is the visit without these changes. `isRestDue` is true if it was paid for before they made it dearer. */
type Try = { before: AppointmentRecord; changes: BookingChanges; isRestDue: boolean }

function EditForm({ appointment, isLoaded }: Props) {
  const { id, user_id, paid } = appointment
  const leave = useLeave()
  const { menu, refetch: readMenu } = useMenu()
  // Empty means that nothing has been touched. Keys are added only for what she changes, since an
  // absent key is read as still booked.
  const [edit, setEdit] = useState<Edit>({})
  // Keeps the status from the first render, even if the appointment is read again while the form
  // is open. It goes along with each save.
  const [seenStatus] = useState(appointment.status)
  /** The last try whose answer was lost. Nobody knows whether the server has the visit from before it or after it. */
  const [lost, setLost] = useState<Try>()
  // After a lost answer, a fresh read of the appointment may already contain the changes.
  // Comparing with that could make a field look untouched when it still has to be sent.
  const before = lost?.before ?? appointment
  const list = useSearchDropdown()
  const { service, services, offered, quantities, minutes, price, changes } = changedBooking(
    before,
    edit,
    menu?.addOns ?? [],
    lost?.changes,
  )

  const { mutate, isPending } = useMutation({
    // Everything comes from the try itself, not from the current render, so the handlers below
    // judge the same values that were sent.
    mutationFn: ({ changes }: Try) => changeAppointment(user_id, id, changes, seenStatus),
    onSuccess(_, { isRestDue }) {
      if (isRestDue) {
        showAlert(
          'Already paid',
          'This visit was paid before you changed it. If the client still owes you something, take it with a quick payment.',
        )
      } else showToast('Appointment updated')
      leave()
    },
    async onError(error, tried) {
      // Goes first, before the wait below. The stored changes include the fields of any earlier
      // lost try, so nothing drops out when several answers are lost in a row.
      if (hasFailed(error, 'unanswered')) setLost(tried)
      // Any other refusal leaves her edit and the lost try in place, so she can save again without
      // starting over.
      const loss = await explainLoss(error, service, readMenu)
      // What was booked before it left her menu stays, as the appointment shows once it has been read again.
      if (loss) {
        setEdit({})
        setLost(undefined)
      } else explainRefusal(error, 'Failed to update service. Please try again.')
    },
  })
  const save = () => {
    // Compares in cents with the price from before the edit. A paid visit that goes from 4800 to
    // 5050 has a rest due; one that gets cheaper has none.
    const isRestDue = paid && price > priceOf(before.service, before.addOns)
    // After a lost answer, `changes` still has the fields that were sent, so setting everything
    // back saves the old values instead of just leaving.
    if (Object.keys(changes).length) mutate({ before, changes, isRestDue })
    else leave()
  }

  // Another service drops the length she set, so that it follows from the new choice; add-ons keep
  // it. Saving needs a service, because `changes` leaves out a null one but would still carry its
  // price.
  return (
    <FormScreen
      isResting={isPending}
      footer={
        list.isOpen ? undefined : (
          <SaveFooter disabled={!service || !isLoaded} loading={isPending} onSave={save} />
        )
      }
    >
      <Field label="Service">
        <PackageServiceList
          dropdown={list}
          value={service}
          booked={appointment.service}
          onChange={choice => setEdit({ service: choice, addOns: edit.addOns })}
          onClose={leave}
        />
      </Field>
      <Field label="Duration">
        <AppointmentDuration value={minutes} onChange={chosen => setEdit({ ...edit, minutes: chosen })} />
      </Field>
      <AppointmentAddOns
        services={services}
        offered={offered}
        value={quantities}
        onChange={addOns => setEdit({ ...edit, addOns })}
      />
    </FormScreen>
  )
}
