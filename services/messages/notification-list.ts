/*
 * Loads a user's notifications, marks them as read, and deletes those about appointment requests
 * that are closed or answered. A fetch reads all pages, asks the database which of the mentioned
 * requests are closed, returns the list without their notifications and deletes those rows without
 * waiting. Both ways of deleting share one matching rule and one batched delete, and a change
 * event follows each successful deletion or marking.
 */
import { NotificationType } from '@/constants/enums'
import { Failure } from '@/utils/failure'
import { getAppointmentId } from '@/utils/notification-navigation'
import { operationsOf } from '../backend/operation'
import { countOnce, inBatches, readAllPages } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'
import { emitNotificationChange } from './notifications'

const operation = operationsOf('notificationList')

export type Notification = Row<'user_notifications'>

/** Reads her notifications, newest first, and deletes those about requests that are gone or declined. */
export const fetchNotifications = (userId: string): Promise<Notification[]> =>
  operation('fetchNotifications', { userId }, async () => {
    // The second sort by `id` gives rows with the same `created_at` a fixed order. Without it, a
    // row could show up on two pages or on none.
    const notifications = await readAllPages((from, to) =>
      supabase
        .from('user_notifications')
        .select('*', countOnce(from))
        .eq('user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to)
        .throwOnError(),
    )
    // The lookup has to finish first, because its result decides what is hidden. The deletion
    // doesn't delay the list.
    return dropNotificationsAbout(await findClosedRequests(userId, notifications), notifications, userId)
  })

/**
 * Gives undefined for other types, even if their data names an appointment, so a payment notice
 * outlives its request.
 */
const appointmentOf = ({ notification_type, data }: About) =>
  notification_type === NotificationType.APPOINTMENT ? getAppointmentId(data) : undefined

/** Finds requests that are gone or declined. None if that fails, since a deleted notification never comes back. */
const findClosedRequests = (userId: string, notifications: Notification[]): Promise<number[]> =>
  operation('findClosedRequests', { userId }, async () => {
    // Several notifications can concern one request: appointments 7, 7 and 9 are asked about as 7
    // and 9.
    const ids = [...new Set(notifications.map(appointmentOf).filter(id => id !== undefined))]
    if (!ids.length) return []
    // An error is thrown here and becomes an empty list in the catch below, so the caller then
    // keeps every notification.
    const { data } = await supabase.rpc('find_closed_requests', { p_appointment_ids: ids }).throwOnError()
    return data
  }).catch(() => [])

type About = Pick<Notification, 'notification_type' | 'data'>

/**
 * With the ids 7 and 9, an appointment notification for 7 matches, while one without a readable id
 * never does.
 */
export const isAbout = (appointmentIds: number[], notification: About): boolean => {
  const id = appointmentOf(notification)
  return id !== undefined && appointmentIds.includes(id)
}

/** Returns the list without the notifications about these appointments, and deletes those in the background. */
function dropNotificationsAbout(
  appointmentIds: number[],
  notifications: Notification[],
  userId: string,
): Notification[] {
  const dropped = notifications.filter(one => isAbout(appointmentIds, one))
  // If that fails, they are deleted when the list is read again.
  if (dropped.length) void deleteNotifications(dropped, userId).catch(() => {})
  // Compares the objects themselves, which works because `dropped` holds the very same ones.
  return notifications.filter(one => !dropped.includes(one))
}

/** Deletes what she was told about a request, once it is answered. */
export const deleteNotificationsAbout = (userId: string, appointmentId: number): Promise<void> =>
  operation('deleteNotificationsAbout', { userId, appointmentId }, async () => {
    const { data } = await supabase
      .from('user_notifications')
      .select('id, notification_type, data')
      .eq('user_id', userId)
      .eq('notification_type', NotificationType.APPOINTMENT)
      .order('created_at', { ascending: false })
      .throwOnError()
    const found = data.filter(one => isAbout([appointmentId], one))
    // Awaited, unlike the deletion after a fetch, so the caller learns of a failure.
    if (found.length) await deleteNotifications(found, userId)
  })

const deleteNotifications = (notifications: Pick<Notification, 'id'>[], userId: string) =>
  operation('deleteNotifications', { userId }, async () => {
    // The batches run one after the other. If one fails, the earlier ones stay deleted and no
    // event is sent.
    for (const ids of inBatches(notifications.map(({ id }) => id))) {
      await supabase.from('user_notifications').delete().in('id', ids).eq('user_id', userId).throwOnError()
    }
    emitNotificationChange(userId)
  })

export const markNotificationAsRead = (userId: string, id: string): Promise<void> =>
  operation('markNotificationAsRead', { userId }, async () => {
    const { data } = await supabase
      .from('user_notifications')
      .update({ is_read: true })
      .eq('id', id)
      .eq('user_id', userId)
      .select('id')
      .throwOnError()
    // An update that matches no row isn't an error for the database, so the returned ids show
    // whether the notification was there. One that is already read still matches and passes.
    if (!data.length) throw new Failure('gone', { message: 'This notification no longer exists.' })
    emitNotificationChange(userId)
  })
