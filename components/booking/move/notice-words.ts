import type { NoticeWays } from '@/services/appointments/notices'
import type { ClientNotice } from '../../appointments/use-client-notice'

type Notice = Pick<ClientNotice, 'isOn' | 'hasEmail' | 'hasPhone' | 'canText' | 'textsOff' | 'left'>

/** What she should know before she moves it and counts on the client being told. */
export function warnOfNotice({ isOn, hasEmail, hasPhone, canText, textsOff, left }: Notice) {
  if (!isOn) return undefined
  if (!hasEmail && !canText)
    return 'Client has no email and SMS is unavailable. Notification will not be sent.'
  if (!hasPhone && (textsOff || left === 0)) {
    return 'No phone number and SMS is unavailable. Text will not be sent.'
  }
}

/** Says no more than what went out; without ways nothing did, or nobody knows. */
export function describeNotice({ hasEmail, canText }: Notice, ways: NoticeWays | undefined): string {
  if (!ways?.email && !ways?.text) return 'The appointment has been successfully rescheduled.'
  const isWhole = (ways.email || !hasEmail) && (ways.text || !canText)
  const by = isWhole ? '' : ` by ${ways.email ? 'email' : 'text'}`
  return `Appointment has been rescheduled and the client has been notified${by}.`
}
