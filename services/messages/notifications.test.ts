/*
 * Runs the message code against a sandbox server with two signed-in users, while the phone's own
 * notification layer is mocked. The code under test registers its callbacks on that mock, so a
 * test picks the latest one out of `mock.lastCall` and calls it by hand to play an arriving
 * message or a press. Results are read back from the server's tables and from the calls that the
 * mock recorded. The sandbox, its users and the rows of `push_tokens` outlive a single test,
 * whereas stored notifications and recorded calls are cleared before each one.
 */
import type { NotificationResponse } from 'expo-notifications'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { notifications as phone } from '@/platform/notifications'
import { pressOfPush, pressOfResponse } from '@/platform/notifications/presses'
import type { PushMessage } from '@/platform/notifications/types'
import { entries } from '@/tests/device-store'
import { openSandbox } from '@/tests/sandbox'
import { actAs } from '@/tests/signed-in'
import { emptyDeviceStore } from '../backend/device-store'
import {
  handleBackgroundMessages,
  startBackgroundMessages,
  takeNavigationIntent,
} from './background-messages'
import {
  keepReceiving,
  resumeReceiving,
  startReceiving,
  stopReceiving,
  subscribeToNotificationChanges,
} from './notifications'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>
type Professional = Awaited<ReturnType<Sandbox['signIn']>>

// Vitest hoists these calls above the imports, so the modules under test already load the
// replacements. Settings, session and database client share one module, the one that `actAs` comes
// from.
vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/notifications')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/secure-store', () => import('@/tests/secure-store'))
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Sandbox
let maya: Professional
let june: Professional

beforeAll(async () => {
  sandbox = await openSandbox()
  maya = await sandbox.signIn('maya@example.com')
  june = await sandbox.signIn('june@example.com')
})
afterAll(() => sandbox.close())

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'log').mockImplementation(() => {})
  // Forgets earlier calls, so that `lastCall` and the call counts below speak of the current test.
  vi.clearAllMocks()
  let tokens = 1
  vi.mocked(phone.requestPermission).mockResolvedValue(true)
  vi.mocked(phone.getToken).mockImplementation(async () => `token-${tokens}`)
  // A reset makes the next `getToken` answer differently: `token-1` before it, `token-2` after it.
  // The count starts at 1 again for each test.
  vi.mocked(phone.reset).mockImplementation(async () => void tokens++)
  // `startReceiving` passes the returned function on as the listener for the end of its signal, so
  // the mock has to return one.
  vi.mocked(phone.onMessage).mockReturnValue(() => {})
  vi.mocked(phone.onTokenRefresh).mockReturnValue(() => {})
  actAs(maya)
  // Rows stay on the server between tests. Without this, the message that the first case keeps
  // would still be there when the second case expects none.
  await sandbox.server.from('user_notifications').delete().neq('id', '').throwOnError()
})

/**
 * Switches the user first, because `startReceiving` saves the token through the mocked database
 * client. Nobody holds on to the controller, so the signal is never aborted and receiving goes on.
 */
function signIn(user: Professional) {
  actAs(user)
  return startReceiving(user.userId, new AbortController().signal)
}

/**
 * Selects just three columns, so that a test can compare whole rows without knowing their ids or
 * times.
 */
const stored = async () =>
  (await sandbox.server.from('user_notifications').select('user_id, title, notification_type').throwOnError())
    .data

/**
 * Maps each user's id to their token, so a missing row shows up as a missing property.
 */
const tokens = async () => {
  const { data } = await sandbox.server.from('push_tokens').select('user_id, token').throwOnError()
  return Object.fromEntries(data.map(({ user_id, token }) => [user_id, token]))
}

/**
 * Leaves `is_read` to the database's default, which the badge test below relies on to count the
 * row as unread.
 */
const addUnread = (id: string) =>
  sandbox.server.from('user_notifications').insert({ id, user_id: maya.userId }).throwOnError()

describe('a message while the app is open', () => {
  const notification = { title: 'New booking', body: 'Tomorrow at nine' }

  // The channel depends on words about money, the keeping on ids. `payout` as the event selects
  // `payments`; together with the id `p1` it also means that the server has the message, so no row
  // is added. Without the id, the app saves it itself. "A TIP for you" is matched in lower case
  // and has no event, so it is both about money and kept.
  test.each<[string, PushMessage, channel: string, isKept: boolean]>([
    ['is kept', { notification }, 'default', true],
    ['is not kept again', { notification, data: { notification_id: 'n1' } }, 'default', false],
    ['about a payment', { notification, data: { event: 'payout', id: 'p1' } }, 'payments', false],
    ['about a payment without id', { notification, data: { event: 'payout' } }, 'payments', true],
    ['about a tip', { notification: { title: 'A TIP for you' } }, 'payments', true],
  ])('%s', async (_, message, channel, isKept) => {
    await signIn(maya)
    // The listener from `onMessage` returns nothing to wait for. The change is emitted after
    // showing and saving have both ended, so once this promise resolves, the row can be counted.
    const changed = new Promise(resolve => subscribeToNotificationChanges(resolve))
    vi.mocked(phone.onMessage).mock.lastCall?.[0](message)

    expect(await changed).toBe(maya.userId)
    expect(phone.show).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ channel }))
    expect(await stored()).toHaveLength(isKept ? 1 : 0)
  })
})

// Both ways of receiving have to treat a cancellation alike, so each case prepares its own and
// hands over the callback that it registered.
test.each([
  [
    'in view',
    async () => {
      await signIn(maya)
      return vi.mocked(phone.onMessage).mock.lastCall![0]
    },
  ],
  [
    'in the background',
    async () => {
      // Nobody registers with `startReceiving` here; the handler finds its user by this entry in
      // the device's store.
      entries.set('userId', maya.userId)
      handleBackgroundMessages()
      return vi.mocked(phone.onBackgroundMessage).mock.lastCall![0]
    },
  ],
])('with the app %s, a visit that the client cancels is not announced any more', async (_, start) => {
  const receive = await start()
  // She hears of the cancellation even so.
  vi.mocked(phone.cancelReminder).mockRejectedValueOnce(new Error('Not now'))
  // Subscribes before the message is delivered, since a change that was emitted earlier would be
  // missed and the test would hang.
  const told = new Promise(resolve => subscribeToNotificationChanges(resolve))
  const data = { event: 'appointment_cancelled', appointment_id: '7' }
  await receive({ notification: { title: 'Booking cancelled' }, data })
  expect(await told).toBe(maya.userId)
  expect(phone.cancelReminder).toHaveBeenCalledExactlyOnceWith(`appointment-reminder-${maya.userId}-7`)
})

describe('messages on this phone', () => {
  // Tokens change when the user does: Maya starts with 1, June's arrival resets to 2 and Maya's
  // return to 3. Logging out resets once more, which makes three resets in all. June's and Maya's
  // later rows are matched in part, because the other user's row may still be there.
  test('every user gets a token that nobody else had', async () => {
    expect(await signIn(maya)).toBe(true)
    expect(await tokens()).toEqual({ [maya.userId]: 'token-1' })
    await signIn(june)
    expect(await tokens()).toMatchObject({ [june.userId]: 'token-2' })
    await signIn(maya)
    expect(await tokens()).toMatchObject({ [maya.userId]: 'token-3' })

    // The row is deleted by user and token, so this has to happen before the reset. Afterwards
    // `getToken` would answer `token-4`, and the row with `token-3` would stay.
    await stopReceiving(maya.userId)
    expect(await tokens()).not.toHaveProperty(maya.userId)
    expect(phone.reset).toHaveBeenCalledTimes(3)
  })

  // All three ways end in the same upsert of her row. None of them resets the token here, as the
  // user stays the same, so `token-1` is expected each time.
  test.each([
    ['starts the app', () => signIn(maya)],
    ['returns to it', () => keepReceiving(maya.userId)],
    ['sets a new password', () => resumeReceiving(maya.userId)],
  ])('they come back when she %s, wherever they went meanwhile', async (_, comeBack) => {
    await signIn(maya)
    // Her row may hold another phone's token or be gone altogether. The upsert has to replace it
    // in the first case and insert it in the second.
    for (const token of ['of another phone', null]) {
      const row = sandbox.server.from('push_tokens')
      await (token ? row.update({ token }) : row.delete()).eq('user_id', maya.userId).throwOnError()
      await comeBack()
      expect(await tokens()).toHaveProperty(maya.userId, 'token-1')
    }
  })

  test('none arrive without her permission', async () => {
    // `push_tokens` isn't emptied between tests, so her row from an earlier one has to go first.
    // Otherwise the last check would find it, although nothing was saved here.
    await stopReceiving(maya.userId)
    vi.mocked(phone.requestPermission).mockResolvedValue(false)
    expect(await signIn(maya)).toBe(false)
    expect(await tokens()).not.toHaveProperty(maya.userId)
  })
})

describe('a message while the app is closed', () => {
  // Registers the handler anew and waits for it to end, so the badge and the rows can be checked
  // right after.
  const arrive = async (data: PushMessage['data']) => {
    handleBackgroundMessages()
    await vi.mocked(phone.onBackgroundMessage).mock.lastCall?.[0]({ notification: { title: 'Hello' }, data })
  }
  // Maya remains the acting user; just her `token` is replaced, which the tests below take as
  // having no session.
  const endSession = () => actAs({ ...maya, token: async () => '' })
  // Runs after the outer `beforeEach`, and puts back the entry that the case "for nobody" deletes.
  beforeEach(() => entries.set('userId', maya.userId))

  test('sets the badge, even without a session', async () => {
    // One unread row is there already and the arriving message adds another, hence the badge of 2.
    await addUnread('n1')
    await arrive({})
    expect(phone.setBadge).toHaveBeenLastCalledWith(2)
    expect(await stored()).toContainEqual({
      user_id: maya.userId,
      title: 'Hello',
      notification_type: 'general',
    })

    // The message names `n1`, which the server already has, so no third row is added. The badge is
    // still set once more, making two calls in total.
    endSession()
    await arrive({ notification_id: 'n1' })
    expect(phone.setBadge).toHaveBeenCalledTimes(2)
    expect(await stored()).toHaveLength(2)
  })

  // The id keeps the app from saving the message, so no row comes into being and the count stays
  // at zero in the last case.
  test.each([
    ['that the server refuses', endSession],
    ['for nobody', () => entries.delete('userId')],
    // On Android, a 0 would remove the message again.
    ['while the server counts none', () => {}],
  ])('%s leaves the badge as it is', async (_, prepare) => {
    prepare()
    await arrive({ notification_id: 'unknown' })
    expect(phone.setBadge).not.toHaveBeenCalled()
  })
})

// One press may be reported by two libraries, or twice by one. The message id tells whether it is
// the same: `messageId` from Firebase, the request's identifier from Expo.
test('a pressed notification is opened once, whichever library reports it', async () => {
  const fromFirebase = (messageId: string, data: PushMessage['data']) => pressOfPush({ messageId, data })
  const fromExpo = (identifier: string, data: PushMessage['data']) => {
    // Expo's data holds these two keys beside the payload. They must not end up among the screen's
    // params, which is why `m1` and `m2` expect none.
    const content = { data: { 'google.message_id': identifier, from: '1234', ...data } }
    const request = { identifier, content, trigger: { type: 'push' } }
    return pressOfResponse({ notification: { request } } as unknown as NotificationResponse)!
  }
  const payments = '/main/(tabs)/payments'
  const payout = { navigation: { target: payments } }
  // Has to be in place before `startBackgroundMessages`, which also registers the `onPress`
  // listener that the next lines call.
  vi.mocked(phone.getInitialPress).mockResolvedValue(fromFirebase('m1', payout))
  vi.mocked(phone.prepare).mockResolvedValue()
  startBackgroundMessages()
  const press = vi.mocked(phone.onPress).mock.lastCall![0]

  // The press that starts the app
  press(fromExpo('m1', payout))
  // `m1` came in twice, as the initial press and through the listener, yet it yields a single
  // intent.
  expect(await takeNavigationIntent()).toEqual({ target: payments, params: {}, tabTarget: payments })

  // The next one, after she left with Back
  press(fromExpo('m2', { screen: '/main/(tabs)/to-do' }))
  expect(await takeNavigationIntent()).toEqual({ target: '/main/(tabs)/to-do', params: {} })

  // Params may also arrive flat, with the prefix `navigation_params_` before their names:
  // `navigation_params_day` becomes `day`.
  const [target, day, view] = ['/main/(tabs)/dashboard', '2026-03-14', 'week']
  const flat = { navigation_target: target, navigation_params_day: day, navigation_params_view: view }
  press(fromFirebase('m3', flat))
  expect(await takeNavigationIntent()).toEqual({ target, params: { day, view } })
  // The same id again, from the other library and with its keys in reverse order. Neither
  // difference may turn it into a new press.
  press(fromExpo('m3', Object.fromEntries(Object.entries(flat).reverse())))
  expect(await takeNavigationIntent()).toBeNull()

  // Android repeats an old press when she reopens the app from the recent apps, even after a log-out.
  await emptyDeviceStore()
  // `m1` was handled at the start, with other presses and an emptied store in between, so the
  // memory of handled presses has to outlast all of these.
  press(fromFirebase('m1', payout))
  expect(await takeNavigationIntent()).toBeNull()

  // Two presses before anyone takes an intent: the later one wins. `m5` names no screen, so it
  // leads to the list of notifications. Taking the intent clears it, and the second call gets
  // null.
  press(fromExpo('m4', payout))
  press(fromExpo('m5', {}))
  expect(await takeNavigationIntent()).toEqual({ target: '/main/dashboard/notifications', params: {} })
  expect(await takeNavigationIntent()).toBeNull()
})
