/*
 * Ties a key, a label and an icon together for "all" and five notification types, so that tabs and
 * rows draw the same icon for the same type.
 */
import { NotificationType } from '@/constants/enums'

export const filters = [
  { key: 'all', label: 'All', icon: 'notifications' },
  { key: NotificationType.APPOINTMENT, label: 'Appointments', icon: 'calendar' },
  { key: NotificationType.PAYMENT, label: 'Payments', icon: 'card' },
  { key: NotificationType.MESSAGE, label: 'Messages', icon: 'chatbubble' },
  { key: NotificationType.UPDATE, label: 'Updates', icon: 'refresh' },
  { key: NotificationType.REMINDER, label: 'Reminders', icon: 'alarm' },
] as const

/**
 * `as const` keeps the keys literal, so this is their union.
 */
export type Filter = (typeof filters)[number]['key']

/** The server sends more kinds than there are tabs. */
export const iconOf = (kind: string) => filters.find(({ key }) => key === kind)?.icon ?? 'notifications'
