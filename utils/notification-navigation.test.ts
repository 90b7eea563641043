import { expect, test } from 'vitest'
import { getNavigationIntent } from './notification-navigation'

const payments = '/main/(tabs)/payments'
const details = `${payments}/transaction-details`
const appointments = '/main/dashboard/appointments/appointment-details'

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
    'a payment goes before a flat target, and its own fields before the id',
    {
      type: 'payment',
      navigation_target: '/x',
      payment_id: 'p1',
      payment: '{"id":"p2","amount":4500,"client":{}}',
    },
    { target: details, params: { id: 'p2', amount: '4500' }, tabTarget: payments },
  ],
  [
    'a payment without a record of its own',
    { type: 'deposit_paid', payment: '{', amount: '20' },
    { target: details, params: { type: 'deposit_paid', payment: '{', amount: '20' }, tabTarget: payments },
  ],
  [
    "the payment's other address",
    { navigation_target: '/main/payment/transactions/transaction-details', tabTarget: '/x' },
    { target: details, params: {}, tabTarget: payments },
  ],
  ['no target at all', { type: 'appointment', notification_id: '1' }, undefined],
])('%s', (_, data, intent) => expect(getNavigationIntent(data)).toEqual(intent))
