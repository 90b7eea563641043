/*
 * Feeds sample messages to the readers that turn a notification into a screen, its parameters and
 * the tab underneath, and compares the results. The first table holds messages on which the list
 * and a push message agree, the second those on which they part because their readers try the
 * sources in a different order. The last table covers the search for an appointment's id, which
 * also supplies a parameter to the appointment screens.
 */
import { expect, test } from 'vitest'
import { getAppointmentId, getNotificationIntent, getPushIntent } from './notification-navigation'

/**
 * A target that begins with this address gets it as its tab, whatever tab the message names, so
 * the expectations below repeat it as `tabTarget`.
 */
const payments = '/main/(tabs)/payments'
const details = `${payments}/transaction-details`
/**
 * Targets with "appointment-details" or "appointment-requests" in them also receive the message's
 * own `id`, `appointment`, `request` and appointment id. Parameters given with the address win
 * over these.
 */
const appointments = '/main/dashboard/appointments/appointment-details'
const requests = '/main/dashboard/appointments/appointment-requests'
/**
 * Unlike payments, this tab is added just for addresses below it, after a "/". As a target itself
 * it gets no `tabTarget`.
 */
const toDo = '/main/(tabs)/to-do'

// In the row for news, the "/" at the end is cut and the path without groups is looked up among
// the screens, which gives "(cards)" back. The query yields `from` and `id` 1, then the parameters
// beside the address replace that `id` with 2. The address "//example.com/main/dashboard" shrinks
// to one leading slash, so it begins with no openable address and gives undefined.
test.each([
  [
    'an object, as the JSON text that a push message carries',
    { navigation: JSON.stringify({ target: appointments, params: { id: 7, tab: 'notes', gone: null } }) },
    { target: appointments, params: { id: '7', tab: 'notes' } },
  ],
  [
    'an object with flat parameters, which win, and a tab',
    {
      navigation: {
        target: appointments,
        params: { id: 1 },
        navigation_params_id: 2,
        tab_target: '/main/(tabs)/to-do',
      },
    },
    { target: appointments, params: { id: '2' }, tabTarget: '/main/(tabs)/to-do' },
  ],
  ['a payout', { navigation: { target: payments } }, { target: payments, params: {}, tabTarget: payments }],
  [
    'a blank target counts as none',
    { navigation: { target: ' ' }, screen: '/main/(tabs)/to-do' },
    { target: '/main/(tabs)/to-do', params: {} },
  ],
  [
    'unreadable JSON is passed over',
    { navigation: '{', navigation_target: appointments, navigation_params_id: '7' },
    { target: appointments, params: { id: '7' } },
  ],
  [
    'a payment: only an id is passed on, and its own comes first',
    { type: 'payment', payment_id: 'p1', payment: '{"id":"p2","amount":4500,"client_name":"Ana"}' },
    { target: details, params: { paymentId: 'p2' }, tabTarget: payments },
  ],
  [
    'a payment without a record of its own',
    { type: 'deposit_paid', payment: '{', payment_id: 'p1' },
    { target: details, params: { paymentId: 'p1' }, tabTarget: payments },
  ],
  [
    'a payment without an id',
    { type: 'payment', amount: '20' },
    { target: payments, params: {}, tabTarget: payments },
  ],
  [
    "the other address of a payment's screen",
    { navigation_target: '/main/payment/transactions/transaction-details', tabTarget: '/x' },
    { target: details, params: {}, tabTarget: payments },
  ],
  [
    'one JSON text with everything in it, and an address without its first slash',
    JSON.stringify({ navigation_target: ' main/dashboard/analytics ', navigation_params_month: 5 }),
    { target: '/main/dashboard/analytics', params: { month: '5' } },
  ],
  [
    'a screen and a tab without the groups in parentheses, with a query and a "/" at the end',
    {
      navigation: {
        target: '/main/dashboard/news/?from=push&id=1',
        params: { id: 2 },
        tabTarget: '/main/payments/',
      },
    },
    { target: '/main/dashboard/(cards)/news', params: { from: 'push', id: '2' }, tabTarget: payments },
  ],
  [
    "a request, by its screen's other address, with the details from the message",
    {
      data: { route: '/main/dashboard/appointment-requests' },
      appointment_id: 7,
      request: { confirmed: true },
    },
    { target: requests, params: { appointmentId: '7', request: '{"confirmed":true}' } },
  ],
  [
    'details on top of their tab',
    { screen: `${toDo}/appointment-modals/appointment-details`, appointment: { id: '7' } },
    {
      target: `${toDo}/appointment-modals/appointment-details`,
      params: { appointmentId: '7', appointment: '{"id":"7"}' },
      tabTarget: toDo,
    },
  ],
  ['a screen that no message may open', { navigation: { target: '/main/share' } }, undefined],
  ['an address outside the app', { screen: '//example.com/main/dashboard' }, undefined],
  ['text that is not JSON', 'appointment', undefined],
  ['no target at all', { type: 'appointment', notification_id: '1' }, undefined],
])('from the list and from a push message: %s', (_, data, intent) => {
  // `toEqual` ignores keys that are undefined, so rows without a tab can leave out `tabTarget`
  // although the intent has that key.
  expect(getNotificationIntent(data)).toEqual(intent)
  // A push message tries the payment before a flat target or a screen. The rows about payments
  // name no other screen, so the order can't show here.
  expect(getPushIntent(data)).toEqual(intent)
})

/**
 * Openable because it begins with "/main/dashboard", but it belongs to no tab and is no
 * appointment screen, so nothing is added to its intent.
 */
const clients = '/main/dashboard/clients'

// The list tries the `navigation` object, the flat target, a screen at any depth and then the
// payment. In the last row it walks through `extra`, the array and `link` to find `path`, while a
// push message looks for a screen just among the top fields and those in `data`.
test.each([
  [
    'a payment with a flat target',
    { type: 'payment', navigation_target: clients, payment: { id: 'p1' } },
    { target: clients, params: {} },
    { target: details, params: { paymentId: 'p1' }, tabTarget: payments },
  ],
  [
    'a payment with a screen',
    { type: 'payment', screen: clients, payment: { id: 'p1' } },
    { target: clients, params: {} },
    { target: details, params: { paymentId: 'p1' }, tabTarget: payments },
  ],
  [
    'a screen further in, with parameters and a tab beside it',
    { data: { extra: [{ link: { path: clients, params: '{"id":7}', tabTarget: toDo } }] } },
    { target: clients, params: { id: '7' }, tabTarget: toDo },
    undefined,
  ],
])('the list and a push message differ on %s', (_, data, inList, pushed) => {
  expect(getNotificationIntent(data)).toEqual(inList)
  // Where the message is about a payment, its id p1 is found in the record and the named screen is
  // dropped altogether, not kept as the tab.
  expect(getPushIntent(data)).toEqual(pushed)
})

// Ids are sought in the parameters of the screen, then in the message, then in the appointment or
// request, whose own `id` comes last. One to nine digits count, as text or number, and the result
// is a number, so "7" gives 7 while "a7" gives undefined.
test.each([
  ['at the top', { appointment_id: '7' }, 7],
  ['one level down', { data: { appointmentId: 7 } }, 7],
  ['a parameter of its screen', { navigation: { target: requests, params: { appointmentId: 7 } } }, 7],
  ['in the request', { request: '{"id":7}' }, 7],
  ['a bare id may be anything', { id: 7, navigation: { target: requests, params: { id: 7 } } }, undefined],
  ['an id that is not a number', { appointment_id: 'a7' }, undefined],
])('the appointment of a notification: %s', (_, data, id) => expect(getAppointmentId(data)).toBe(id))
