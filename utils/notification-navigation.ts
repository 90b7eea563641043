import { screens } from '@/constants/screens'
import { isRecord, parseJson, type UnknownRecord } from './records'

/** The screen that a pressed notification asks for, and the tab to open underneath. */
export type NavigationIntent = {
  target: string
  params: Record<string, string>
  tabTarget?: string
}

const toDoTab = '/main/(tabs)/to-do'
const paymentsTab = '/main/(tabs)/payments'
const transactionDetails = `${paymentsTab}/transaction-details`

/** Messages come from outside, so they may open only addresses that begin with one of these. */
const openable = [
  '/main/(tabs)/dashboard',
  toDoTab,
  paymentsTab,
  '/main/(tabs)/profile',
  '/main/dashboard',
  '/main/payment',
]

/** Other addresses that messages use for some screens. */
const addresses: Record<string, string> = {
  '/main/dashboard/appointment-requests': '/main/dashboard/appointments/appointment-requests',
  '/main/payment/transactions/transaction-details': transactionDetails,
}

/** Push messages carry only text, so an object may arrive as JSON. */
function asRecord(value: unknown): UnknownRecord | undefined {
  const read = typeof value === 'string' ? parseJson(value) : value
  return isRecord(read) ? read : undefined
}

/** The fields of a message, whether at its top level or inside `data`. */
function fieldsOf(message: unknown): UnknownRecord {
  const fields = asRecord(message) ?? {}
  return { ...fields, ...asRecord(fields.data) }
}

const withoutGroups = (path: string) => path.replace(/\/\([^/]+\)/g, '')

/** Messages may leave out the groups in parentheses, as links do. */
const byLink = new Map(screens.map(screen => [withoutGroups(screen), screen]))

/** The screen that an address stands for, and the values in its query. */
function readAddress(text: string): Pick<NavigationIntent, 'target' | 'params'> {
  const [path = '', query] = text.trim().split('?')
  const link = `/${withoutGroups(path).replace(/^\/+|\/+$/g, '')}`
  return {
    target: addresses[link] ?? byLink.get(link) ?? link,
    params: Object.fromEntries(new URLSearchParams(query)),
  }
}

/** The first screen in these fields that a message may open. The parameters beside it win over those in its address. */
function screenIn(record: UnknownRecord, names: string[], params: NavigationIntent['params'] = {}) {
  const screen = names
    .map(name => record[name])
    .filter(value => typeof value === 'string')
    .map(readAddress)
    .find(({ target }) => openable.some(start => target.startsWith(start)))
  return screen && { target: screen.target, params: { ...screen.params, ...params } }
}

/** The fields of a record as route parameters, which are text. With a `prefix`, only the fields that begin with it. */
function paramsOf(record: UnknownRecord = {}, prefix = ''): Record<string, string> {
  const fields = Object.entries(record).filter(
    ([name, value]) => name.startsWith(prefix) && name !== prefix && value !== null && value !== undefined,
  )
  return Object.fromEntries(
    fields.map(([name, value]) => [
      name.slice(prefix.length),
      typeof value === 'object' ? JSON.stringify(value) : String(value),
    ]),
  )
}

const flatPrefix = 'navigation_params_'

const tabIn = (record: UnknownRecord) =>
  screenIn(record, ['tabTarget', 'tab_target', 'navigation_tab_target', 'navigation_tabTarget'])?.target

/** The tab that a screen belongs to, whatever the message says. */
function tabOf(target: string): string | undefined {
  if (target.startsWith(paymentsTab)) return paymentsTab
  return target.startsWith(`${toDoTab}/`) ? toDoTab : undefined
}

type Read = (data: UnknownRecord) => NavigationIntent | undefined

const readObject: Read = data => {
  const navigation = asRecord(data.navigation) ?? {}
  const params = { ...paramsOf(asRecord(navigation.params)), ...paramsOf(navigation, flatPrefix) }
  const screen = screenIn(navigation, ['target'], params)
  return screen && { ...screen, tabTarget: tabIn(navigation) }
}

const readFlatTarget: Read = data => screenIn(data, ['navigation_target'], paramsOf(data, flatPrefix))

const readScreen: Read = data => {
  const names = ['screen', 'route', 'pathname', 'path']
  const screen = screenIn(data, names, paramsOf(asRecord(data.params)))
  return screen && { ...screen, tabTarget: tabIn(data) }
}

/** Some notifications name their screen somewhere deeper inside, next to its parameters. */
function findScreen(node: unknown): NavigationIntent | undefined {
  const value = typeof node === 'string' ? parseJson(node) : node
  if (typeof value !== 'object' || value === null) return undefined
  const found = isRecord(value) ? readScreen(value) : undefined
  return (
    found ??
    Object.values(value)
      .map(findScreen)
      .find(inner => inner)
  )
}

/** For a message about money: the screen of that payment, which loads it by its id. */
const readPayment: Read = data => {
  if (!/payment|deposit|payout/i.test(String(data.type || data.notification_type))) return undefined
  const payment = asRecord(
    data.transaction || data.payment || data.payload || data.payment_payload || data.transaction_payload,
  )
  const places = [payment ?? {}, data]
  const id = places
    .flatMap(place => [
      place.payment_id,
      place.paymentId,
      place.id,
      place.transaction_id,
      place.transactionId,
    ])
    .find(value => value)
  const params: Record<string, string> = id ? { paymentId: String(id) } : {}
  return { target: id ? transactionDetails : paymentsTab, params }
}

/** In her list, a screen that the notification names comes before the payment. */
const readNotification: Read = data =>
  readObject(data) ?? readFlatTarget(data) ?? findScreen(data) ?? readPayment(data)

/** A push message about money opens the payment, unless its `navigation` object names another screen. */
const readPushMessage: Read = data =>
  readObject(data) ?? readPayment(data) ?? readFlatTarget(data) ?? readScreen(data)

/** Undefined if the message names no screen, or none that a message may open. */
function getIntent(message: unknown, read: Read): NavigationIntent | undefined {
  const data = fieldsOf(message)
  const intent = read(data)
  if (!intent) return undefined
  const { target, params, tabTarget } = intent
  return {
    target,
    params: /appointment-(requests|details)/.test(target)
      ? { ...appointmentParams(data), ...params }
      : params,
    tabTarget: tabOf(target) ?? tabTarget ?? tabIn(data),
  }
}

/** Where a notification in her list leads. */
export const getNotificationIntent = (data: unknown) => getIntent(data, readNotification)

/** Where a push message leads. */
export const getPushIntent = (data: unknown) => getIntent(data, readPushMessage)

/**
 * Appointment screens find their appointment by its id or its record. Messages may carry these apart from the
 * address.
 */
function appointmentParams(data: UnknownRecord): Record<string, string> {
  const { id, appointment, request } = data
  return paramsOf({ id, appointment, request, appointmentId: getAppointmentId(data) })
}

/**
 * The id of the appointment that a notification is about. A bare `id` could belong to anything, so it doesn't count.
 */
export function getAppointmentId(message: unknown): number | undefined {
  const data = fieldsOf(message)
  const params = readNotification(data)?.params ?? {}
  const record = asRecord(data.appointment ?? data.request) ?? {}
  const ids = [params, data, record].flatMap(place => [place.appointmentId, place.appointment_id])
  const id = [...ids, record.id].find(value => /^\d{1,9}$/.test(String(value)))
  return id === undefined ? undefined : Number(id)
}
