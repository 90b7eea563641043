/*
 * Holds the form for a new appointment and books it. What she enters lives in `useForm`; the
 * add-on lines, the length and the price are worked out from it on each render, so they can't fall
 * out of step. Two effects keep the day fitting: one runs when the sheet opens, the other when the
 * date moves on. `save` goes through `form.submit` to the mutation, which books under the draft
 * key and announces the result. After a failure, `save` either puts what is left of the service
 * into the form or shows an alert.
 */
import { useMutation } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { eventEmitter } from '@/actions/schedule-events'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { isBooked } from '@/hooks/data/appointments'
import { bookAppointment } from '@/hooks/data/booking'
import { useMenu } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { useMinute } from '@/hooks/use-minute'
import { showAlert } from '@/platform/alert'
import type { AppointmentClient, AppointmentServiceDetails } from '@/services/appointments/appointments'
import { nameAll } from '@/services/appointments/booked'
import {
  calculateEndTime,
  createDateFromParts,
  formatDateForDB,
  formatDisplayDate,
  formatDisplayTime,
  formatTimeForDB,
} from '@/utils/dates'
import { describeFailure, Failure, hasFailed } from '@/utils/failure'
import { formatMoney, toDollars } from '@/utils/money'
import { outcomeOf } from '@/utils/outcome'
import { Field } from '../ui/fields/field'
import { TextField } from '../ui/fields/text-field'
import { FormScreen } from '../ui/forms/form-screen'
import { SaveFooter } from '../ui/forms/save-footer'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { AppointmentAddOns } from './appointment-add-ons'
import { AppointmentDuration } from './appointment-duration'
import { AppointmentTimeSlots } from './appointment-time-slots'
import {
  type AddOnQuantities,
  addOnLines,
  addOnsByService,
  keepChosen,
  lengthOf,
  priceOf,
  servicesOf,
} from './choice'
import { ClientList, nameOf } from './client-list'
import { PackageServiceList } from './package-service-list'
import { explainLoss } from './refusal'
import { SleekCalendar } from './sleek-calendar'

type Booking = {
  client: AppointmentClient | null
  service: AppointmentServiceDetails | null
  /**
   * Only the quantities are kept. The lines to book are made from them and the menu's offer on
   * each render.
   */
  addOns: AddOnQuantities
  /** The length she set by hand. Null means that it follows from the services. */
  minutes: number | null
  /** "yyyy-MM-dd" */
  date: string
  /** "HH:mm:ss"; empty while none is chosen. */
  time: string
  notes: string
}

type Props = {
  /** "yyyy-MM-dd"; anything else means today, or the day that she had chosen when she left off. */
  initialDate?: string
  /** "HH:mm" or "HH:mm:ss" */
  initialTime?: string
}

/**
 * Text from outside that doesn't fit its pattern is dropped instead of failing. "9:30" passes, and
 * so does "09:30:00", because the pattern leaves the end open; "24:00" doesn't pass and leaves the
 * time empty.
 */
const emptyBooking = ({ initialDate = '', initialTime = '' }: Props): Booking => ({
  client: null,
  service: null,
  addOns: {},
  minutes: null,
  date: formatDateForDB(
    /^\d{4}-\d\d-\d\d$/.test(initialDate) ? createDateFromParts(initialDate, '') : new Date(),
  ),
  time: /^([01]?\d|2[0-3]):[0-5]\d/.test(initialTime) ? formatTimeForDB(initialTime) : '',
  notes: '',
})

/** The sheet for booking a client. */
export function AppointmentAddScreen(props: Props) {
  const userId = useUserId()
  const leave = useLeave()
  const { menu, refetch: readMenu } = useMenu()
  const form = useForm('appointment_new', emptyBooking(props), {
    isSaved: draftKey => isBooked(userId, draftKey),
    startsAfresh: true,
  })
  const { client, service, addOns, minutes, date, time, notes } = form.values
  /** Keeps the day and hour from the schedule too: if she is led away, the next sheet has them. */
  const changeWithTime = (part: Partial<Booking>) => form.change({ date, time, ...part })
  // What she had entered before stays, but the time that she has just tapped goes before the old one, and today before a
  // day that is over.
  const renewTime = useEffectEvent(() => {
    // The time comes along even when it is empty: if only a day was given, the time from the old
    // draft is cleared and doesn't move to the new day.
    const { date: newDate, time } = emptyBooking(props)
    // Days written as "yyyy-MM-dd" sort as text in calendar order, so `<` finds a day that is
    // over. A resumed draft for a later day keeps its day and time if no `initialDate` came.
    if (form.isResumed && (props.initialDate || date < newDate)) form.change({ date: newDate, time })
  })
  // Runs once, after the first render. The effect event reads the current form and props without
  // being a dependency.
  useEffect(() => renewTime(), [])
  // This is text, so the effect below sees a change when the day changes, not with each new
  // minute.
  const today = formatDateForDB(useMinute())
  // The day that was today at the last check. It tells a date that merely stood on today from one
  // that was already past or still ahead.
  const lastToday = useRef(today)
  /**
   * She may have left the sheet open overnight. A past day that she has chosen on purpose stays, and so does the day of
   * an appointment that may be booked already.
   */
  const followToday = useEffectEvent(() => {
    // `lastToday` stays behind here on purpose. If midnight passes during a save that then fails,
    // the effect runs again when `isSaving` turns false and can still tell that the day has
    // changed.
    if (form.isSaving || form.mayBeSaved) return
    // If the sheet is open from Monday to Tuesday with Monday chosen, the date becomes Tuesday and
    // the time is cleared. If Thursday was chosen, nothing changes.
    if (today !== lastToday.current && date === lastToday.current) form.change({ date: today, time: '' })
    lastToday.current = today
  })
  useEffect(() => followToday(), [today, form.isSaving])
  // Until the menu is there, nothing is on offer, and no add-on can be chosen.
  const offered = menu ? addOnsByService(menu) : {}
  const lines = addOnLines(service, addOns, offered)
  // A length set by hand goes before the one that follows from the services, until `withService`
  // sets it back to null.
  const duration = minutes ?? lengthOf(service, lines)
  const price = priceOf(service, lines)

  const { mutateAsync: book } = useMutation({
    async mutationFn(draftKey: string) {
      // The Create button rests until both are chosen. The check also tells TypeScript that
      // neither is null in the booking below.
      if (!client || !service) throw new Error('Nobody or nothing is chosen')
      const booking = {
        client,
        service,
        addOns: lines,
        date,
        start_time: time,
        end_time: calculateEndTime(time, duration),
        notes,
        price: toDollars(price),
      }
      // The key ties the booking to this draft: `isSaved` asks for it under the same key, and the
      // time slots get it as `except`.
      return bookAppointment(userId, booking, draftKey)
    },
    // Given to `useMutation` rather than to the call, this also runs if the sheet is gone by then.
    // Nothing stops the timer when the sheet closes, so the event still goes out.
    onSuccess(appointment) {
      // The schedule shows the confirmation, so this sheet has to close first.
      setTimeout(() => eventEmitter.emit('appointmentCreatedFromAdd', { appointment }), 150)
    },
  })
  // What depends on the service changes together with it: the add-ons pass through `keepChosen`,
  // and a length set by hand, which was meant for the earlier choice, is dropped.
  const withService = (service: AppointmentServiceDetails | null) => ({
    service,
    addOns: keepChosen(addOns, service),
    minutes: null,
  })
  // `form.submit` is given only an outcome, so the error itself is caught on the side, for the
  // message afterwards.
  const save = async () => {
    const failures: unknown[] = []
    await form.submit(async draftKey => {
      const booking = book(draftKey)
      booking.catch(error => failures.push(error))
      return outcomeOf(booking)
    })
    const [failure] = failures
    // There is no failure after a success, nor if `submit` never ran the function.
    if (!failure) return
    // A loss means that the service can't stay as it was chosen. The form then takes over
    // `loss.left`, and no alert is shown from here.
    const loss = await explainLoss(failure, service, readMenu)
    // Not with `changeWithTime`: she may have chosen another time since.
    if (loss) form.change(withService(loss.left))
    else showAlert('Error', whyNotBooked(failure))
  }

  // Choosing another day clears the time, because a time that was free on one day says nothing
  // about the next. A new service or length keeps the time, and the slots are worked out again for
  // the new length.
  return (
    <SheetScreen title="Add Appointment">
      <FormScreen
        isResting={form.isSaving}
        footer={
          <SaveFooter
            saveText="Create"
            disabled={!client || !service || !time}
            loading={form.isSaving}
            onSave={save}
          />
        }
      >
        <View style={styles.aboveRest}>
          <Field label="Client">
            <ClientList value={client} onChange={client => changeWithTime({ client })} onClose={leave} />
          </Field>
        </View>
        <Field label="Service">
          <PackageServiceList
            value={service}
            onChange={service => changeWithTime(withService(service))}
            onClose={leave}
          />
        </Field>
        <AppointmentAddOns
          services={servicesOf(service)}
          offered={offered}
          value={addOns}
          onChange={addOns => changeWithTime({ addOns })}
        />
        <Field label="Duration">
          <AppointmentDuration value={duration} onChange={minutes => changeWithTime({ minutes })} />
        </Field>
        <Field label="Date">
          <SleekCalendar value={date} onChange={date => changeWithTime({ date, time: '' })} />
        </Field>
        <Field label="Time">
          <AppointmentTimeSlots
            day={date}
            duration={duration}
            value={time}
            onChange={time => changeWithTime({ time })}
            except={form.draftKey}
          />
        </Field>
        <TextField
          label="Notes (Optional)"
          placeholder="Add any notes for this appointment..."
          multiline
          numberOfLines={4}
          blurOnSubmit
          enterKeyHint="done"
          value={notes}
          onChangeText={notes => changeWithTime({ notes })}
        />
        {client && service && time !== '' && (
          <Field label="Summary">
            <View style={styles.summary}>
              <ThemedText type="defaultSemiBold">{nameOf(client)}</ThemedText>
              <ThemedText type="hint">
                {nameAll(service)} • {formatMoney(price, { short: true })}
              </ThemedText>
              <ThemedText type="hint">
                {formatDisplayDate(date)} at {formatDisplayTime(time)}
              </ThemedText>
            </View>
          </Field>
        )}
      </FormScreen>
    </SheetScreen>
  )
}

/**
 * A taken time has to be tested first, or its own message would give way to one of the general
 * ones.
 */
function whyNotBooked(error: unknown): string {
  if (error instanceof Failure && error.reason === 'timeTaken') return error.message
  return hasFailed(error, 'broken') ? 'Unable to add appointment' : describeFailure(error)
}

const styles = StyleSheet.create({
  /** The open list of clients covers the fields below it. */
  aboveRest: { zIndex: 1 },
  summary: { gap: spacing.xs, padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.highlight },
})
