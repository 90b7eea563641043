/*
 * Checks which tab an appointment falls under and which cancellation reason is read from its
 * notes. Rows of the first table override fields of one confirmed appointment, measured against a
 * fixed clock.
 */
import { expect, test } from 'vitest'
import { extractCancellationReasonFromNotes, getAppointmentCancellationReason, getBucket } from './status'

/**
 * Months count from zero, so this is 31 May, 9:30 local time. The base appointment starts at the
 * same time the next day.
 */
const now = new Date(2024, 4, 31, 9, 30)
const tomorrow = {
  status: 'active',
  status_step: 'confirmed',
  bucket: null,
  confirmed: true,
  date: '2024-06-01',
  start_time: '09:30:00',
}

test.each([
  ['one in the future', {}, 'upcoming'],
  ['one that begins now', { date: '2024-05-31' }, 'upcoming'],
  ['one that began a minute ago', { date: '2024-05-31', start_time: '09:29:00' }, 'past'],
  ['a request', { status_step: 'requested', confirmed: false }, 'pending'],
  ['a request whose time has passed', { confirmed: false, date: '2024-05-01' }, 'pending'],
  ['a withdrawn request', { status_step: 'cancelled', confirmed: false }, 'cancelled'],
  ['a cancelled one without a step', { status: 'cancelled', status_step: null }, 'cancelled'],
  ['one that only the server calls cancelled', { bucket: 'Canceled' }, 'cancelled'],
  ['one whose step contradicts its status', { status: 'cancelled' }, 'upcoming'],
])('%s is under the right tab', (_, values, bucket) => {
  expect(getBucket({ ...tomorrow, ...values }, now)).toBe(bucket)
})

// The last header in the notes wins. In "sick (flu): sorry" the pattern for the longer header runs
// on to "):", which leaves "sorry".
test.each([
  ['Bring reference photos.\n\nCancellation reason: Feeling unwell', 'Feeling unwell'],
  ['Cancellation reason (from client):\nRunning late', 'Running late'],
  ['Cancellation reason: sick (flu): sorry', 'sorry'],
  ['Cancellation reason (from client):\nRunning late\n\nCancellation reason: Ill', 'Ill'],
  [
    'Cancellation reason: Ill\n\nCancellation reason (from client):\nNo cancellation reason',
    'No cancellation reason',
  ],
  ['Prefers mornings ', 'Prefers mornings'],
  ['Cancellation reason:\n', 'Cancellation reason:'],
  [null, ''],
])('the reason in %j is %j', (notes, reason) => {
  expect(extractCancellationReasonFromNotes(notes)).toBe(reason)
  expect(getAppointmentCancellationReason({ cancellation_reason: null, notes })).toBe(reason)
  // An empty cancellation_reason isn't null, so it is used as it is and the notes are not
  // consulted.
  expect(getAppointmentCancellationReason({ cancellation_reason: '', notes })).toBe('')
})
