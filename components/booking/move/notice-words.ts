import type { NoticeWays } from '@/services/appointments/notices'
import type { ClientNotice } from '../../appointments/use-client-notice'

type Notice = Pick<ClientNotice, 'isOn' | 'hasEmail' | 'hasPhone' | 'canText' | 'textsOff' | 'left'>

/** Warns her before the move if a message that she counts on can't be sent. */
export function warnOfNotice({ isOn, hasEmail, hasPhone, canText, textsOff, left }: Notice) {
  if (!isOn) return undefined
  if (!hasEmail && !canText)
    return 'Client has no email and SMS is unavailable. Notification will not be sent.'
  if (!hasPhone && (textsOff || left === 0)) {
    return 'No phone number and SMS is unavailable. Text will not be sent.'
  }
}

/** Claims only the messages that went out. Without `ways` there was none, or nobody knows. */
export function describeNotice({ hasEmail, canText }: Notice, ways: NoticeWays | undefined): string {
  if (!ways?.email && !ways?.text) return 'The appointment has been successfully rescheduled.'
  const isWhole = (ways.email || !hasEmail) && (ways.text || !canText)
  const by = isWhole ? '' : ` by ${ways.email ? 'email' : 'text'}`
  return `Appointment has been rescheduled and the client has been notified${by}.`
}
