import type { InboxAppointment } from '@/services/appointments/inbox'
import { createDateFromParts } from '@/utils/dates'

/** The inbox's tabs. Every appointment is under exactly one of them. */
export type Bucket = 'upcoming' | 'pending' | 'past' | 'cancelled'

type Standing = Pick<
  InboxAppointment,
  'status' | 'status_step' | 'bucket' | 'confirmed' | 'date' | 'start_time'
>

const lower = (text: string | null) => (text ?? '').toLowerCase()

export const startOf = ({ date, start_time }: Pick<Standing, 'date' | 'start_time'>): Date =>
  createDateFromParts(date, start_time)

/** The step is more exact than the status, so the status only counts without one. */
export const isAppointmentCancelled = ({
  status,
  status_step,
  bucket,
}: Pick<Standing, 'status' | 'status_step' | 'bucket'>): boolean =>
  lower(status_step || status).includes('cancel') || /^cancell?ed$/.test(lower(bucket))

const isRequested = ({ status, status_step, bucket, confirmed }: Standing) =>
  [status, status_step, bucket].some(text => lower(text) === 'requested') ||
  lower(status).includes('pending') ||
  confirmed === false

/** Finds the tab of an appointment. A request stays under "Requests" even when its time has passed. */
export function getBucket(appointment: Standing, now: Date): Bucket {
  if (isAppointmentCancelled(appointment)) return 'cancelled'
  if (isRequested(appointment)) return 'pending'
  return startOf(appointment) < now ? 'past' : 'upcoming'
}

// "Cancellation reason (from client):" and "Cancellation reason:", with the reason on the same line or below.
const headers = [/cancellation reason[^]*?\):\s*(.+)/i, /cancellation reason[^:]*:\s*(.+)/i]

/** Finds the latest reason in the notes. Without such a header, the notes as a whole count as the reason. */
export function extractCancellationReasonFromNotes(notes: string | null): string {
  // A visit that was booked again may have been cancelled before.
  const text = (notes ?? '').replace(/^[^]*(?=cancellation reason[^:]*:)/i, '')
  const found = headers.map(header => header.exec(text)?.[1]).find(reason => reason !== undefined)
  return (found ?? text).trim()
}

export const getAppointmentCancellationReason = ({
  cancellation_reason,
  notes,
}: Pick<InboxAppointment, 'cancellation_reason' | 'notes'>): string =>
  extractCancellationReasonFromNotes(cancellation_reason ?? notes)
