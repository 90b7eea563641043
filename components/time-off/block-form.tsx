/*
 * The form for a blocked period, shared by the screens that create and edit one. The values live
 * in the caller's form object: the fields send partial changes to it, and the range is turned into
 * instants on each render. Saving goes through onSave once those instants exist; otherwise the
 * footer explains what is wrong with the range.
 */
import Feather from '@expo/vector-icons/Feather'
import { format } from 'date-fns/format'
import { type ReactElement, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { TimeOff } from '@/services/appointments/time-off'
import { createDateFromParts, formatDisplayTime } from '@/utils/dates'
import { Field } from '../ui/fields/field'
import { TextField } from '../ui/fields/text-field'
import { FormFooter } from '../ui/forms/form-footer'
import { FormScreen } from '../ui/forms/form-screen'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { SpokenText } from '../ui/text/spoken-text'
import { ThemedText } from '../ui/text/themed-text'
import { RangeCalendar } from './range-calendar'
import { instantsOf, type TimeOffSpan } from './span'

/**
 * The span's fields sit flat beside the reason, so the calendar's partial changes can go straight
 * into form.change.
 */
type Values = TimeOffSpan & { reason: string }

type Props = {
  title: string
  saveLabel: string
  /** What `useForm` returns. */
  form: { values: Values; isSaving: boolean; change(part: Partial<Values>): void; cancel(): void }
  edited?: TimeOff
  /**
   * Holds the form back for reasons other than saving, such as data that is still loading. It also
   * disables the save button, while a save in progress shows there as busy.
   */
  isResting?: boolean
  corner?: ReactElement
  onSave(timeOff: TimeOff): unknown
}

export function BlockForm({ title, saveLabel, form, edited, isResting = false, corner, onSave }: Props) {
  const { reason, ...span } = form.values
  // Has no value while the end is not after the start. As it is worked out again on each render,
  // the error disappears as soon as the range is right.
  const instants = instantsOf(span, edited)
  // Stays true after the first press on save, so a range that is wrong halfway through choosing
  // brings up no error before that.
  const [hasTried, setHasTried] = useState(false)
  const save = () => {
    setHasTried(true)
    return instants && onSave({ ...instants, reason })
  }
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', onPress: form.cancel }} corner={corner}>
      <FormScreen
        isResting={form.isSaving || isResting}
        footer={
          <FormFooter
            label={saveLabel}
            disabled={isResting}
            busy={form.isSaving}
            busyText="Saving..."
            onPress={save}
          >
            {hasTried && !instants && (
              <View role="alert" style={styles.error}>
                <Feather name="alert-circle" size={16} color={Colors.error} />
                <SpokenText type="small" color="error" style={styles.errorText}>
                  End date/time must be after start date/time
                </SpokenText>
              </View>
            )}
          </FormFooter>
        }
      >
        <TextField
          label="Title"
          placeholder="e.g. Appointment, vacation"
          multiline
          value={reason}
          onChangeText={text => form.change({ reason: text })}
        />
        <Field label="Select Date & Time Range">
          <RangeCalendar span={span} onChange={form.change} />
        </Field>
        <Field label="Summary">
          <ThemedText type="body">From: {describeEnd(span.startDay, span.startTime)}</ThemedText>
          <ThemedText type="body">To: {describeEnd(span.endDay, span.endTime)}</ThemedText>
        </Field>
      </FormScreen>
    </SheetScreen>
  )
}

/**
 * Serves both ends of the range, the start as well. The fifth of March 2025 becomes "Mar 5, 2025
 * at", followed by the time.
 */
const describeEnd = (day: string, time: string) =>
  `${format(createDateFromParts(day, ''), 'MMM d, yyyy')} at ${formatDisplayTime(time)}`

/**
 * The error text may shrink, so on a narrow screen it wraps beside the icon instead of running
 * past the edge.
 */
const styles = StyleSheet.create({
  error: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.s },
  errorText: { flexShrink: 1 },
})
