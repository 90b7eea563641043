import type { InboxAppointment } from '@/services/appointments/inbox'
import { createDateFromParts } from '@/utils/dates'

/** Every appointment stands under exactly one of the inbox's tabs. */
export type Bucket = 'upcoming' | 'pending' | 'past' | 'cancelled'

type Standing = Pick<
  InboxAppointment,
  'status' | 'status_step' | 'bucket' | 'confirmed' | 'date' | 'start_time'
>

const lower = (text: string | null) => (text ?? '').toLowerCase()

export const startOf = ({ date, start_time }: Pick<Standing, 'date' | 'start_time'>): Date =>
  createDateFromParts(date, start_time)

/** The step knows more than the status, and goes first. */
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

/** A request waits for her answer even when its time has passed. */
export function getBucket(appointment: Standing, now: Date): Bucket {
  if (isAppointmentCancelled(appointment)) return 'cancelled'
  if (isRequested(appointment)) return 'pending'
  return startOf(appointment) < now ? 'past' : 'upcoming'
}

// "Cancellation reason (from client):" and "Cancellation reason:", with the reason on the same line or below.
const headers = [/cancellation reason[^]*?\):\s*(.+)/i, /cancellation reason[^:]*:\s*(.+)/i]

/** Notes without such a header are taken for the reason as they are. */
export function extractCancellationReasonFromNotes(notes: string | null): string {
  const text = notes ?? ''
  const found = headers.map(header => header.exec(text)?.[1]).find(reason => reason !== undefined)
  return (found ?? text).trim()
}

export const getAppointmentCancellationReason = ({
  cancellation_reason,
  notes,
}: Pick<InboxAppointment, 'cancellation_reason' | 'notes'>): string =>
  extractCancellationReasonFromNotes(cancellation_reason ?? notes)
