/*
 * Checks how logs are selected, titled and how their recipients are displayed, using small records
 * that differ only in the fields under test.
 */
import { expect, test } from 'vitest'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import { formatRecipientForDisplay, getSimplifiedLogTitle, selectLogs } from './delivery-log'

/**
 * By default a log is scheduled but has no appointment, so it isn't grouped unless a test gives it
 * an appointment id.
 */
const log = (part: Partial<DeliveryLog>): DeliveryLog => ({
  id: '',
  user_id: 'user_1',
  channel: 'sms',
  status: 'scheduled',
  notification_type: null,
  subject: null,
  recipient: null,
  error_message: null,
  provider_id: null,
  appointment_id: null,
  metadata: null,
  has_user_read: false,
  created_at: '2026-03-14T08:00:00Z',
  ...part,
})

// For appointment 42, ten replaces nine and eight is then rejected as earlier. 'loose' has no
// appointment and 'sent' isn't scheduled, so both stay ahead of the grouped one.
test('of the messages scheduled for an appointment only the last is listed, at the end', () => {
  const planned = (id: string, hour: string) =>
    log({ id, appointment_id: 42, metadata: { sendAt: `2026-03-15T${hour}:00:00Z` } })
  const logs = [planned('nine', '09'), planned('ten', '10'), planned('eight', '08'), log({ id: 'loose' })]
  const sent = log({ id: 'sent', appointment_id: 42, status: 'sent' })
  expect(selectLogs([...logs, sent], 'all').map(({ id }) => id)).toEqual(['loose', 'sent', 'ten'])
  expect(selectLogs([...logs, sent], 'status:sent')).toEqual([sent])
})

// The first case matches both the reminder and the confirmation pattern, and the confirmation wins
// because it is listed earlier. The second matches none and falls back to its type.
test.each([
  [{ notification_type: 'reminder_24h', subject: 'Your visit is confirmed' }, 'SMS Confirmation'],
  [{ notification_type: 'deposit_payment_link' }, 'Deposit Payment Link SMS'],
  [{ channel: 'email' as const }, 'Email Notification'],
])('%o is called %s', (part, title) => expect(getSimplifiedLogTitle(log(part))).toBe(title))

// The first number has the digits 112125550111, of which one leading 1 is dropped. The second has
// a single country code and keeps its spacing.
test.each([
  ['+1 (1212) 555-0111', '+12125550111'],
  ['+1 212 555 0111', '+1 212 555 0111'],
])('%s shows as %s', (recipient, shown) => expect(formatRecipientForDisplay(log({ recipient }))).toBe(shown))
