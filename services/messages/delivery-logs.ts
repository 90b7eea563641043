import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('deliveryLogs')

/** An e-mail or text to one of her clients, sent or planned. */
export type DeliveryLog = Omit<Row<'notification_delivery_logs'>, 'channel'> & { channel: 'sms' | 'email' }

export const logsPerPage = 50

const toLog = (row: Row<'notification_delivery_logs'>): DeliveryLog => ({
  ...row,
  channel: row.channel === 'sms' ? 'sms' : 'email',
  status: row.status?.toLowerCase() ?? null,
  notification_type: row.notification_type?.toLowerCase() ?? null,
})

/** One page, newest first. */
export const fetchDeliveryLogs = (userId: string, offset: number): Promise<DeliveryLog[]> =>
  operation('fetchDeliveryLogs', { userId, offset }, async () => {
    const { data } = await supabase
      .rpc('fetch_notification_delivery_logs_v1', {
        p_user_id: userId,
        p_limit: logsPerPage,
        p_offset: offset,
      })
      .throwOnError()
    return data.map(toLog)
  })

export const fetchDeliveryLog = (userId: string, id: string): Promise<DeliveryLog | null> =>
  operation('fetchDeliveryLog', { userId, id }, async () => {
    const { data } = await supabase
      .from('notification_delivery_logs')
      .select()
      .eq('user_id', userId)
      .eq('id', id)
      .maybeSingle()
      .throwOnError()
    return data && toLog(data)
  })

/** Marks one e-mail or text as read. With the `id` "all", marks all of them, even those that haven't been loaded. */
export const markLogsRead = (userId: string, id: string): Promise<void> =>
  operation('markLogsRead', { userId, id }, async () => {
    const unread = supabase
      .from('notification_delivery_logs')
      .update({ has_user_read: true })
      .eq('user_id', userId)
      .eq('has_user_read', false)
    await (id === 'all' ? unread : unread.eq('id', id)).throwOnError()
  })
