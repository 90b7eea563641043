/*
 * Checks requests to support and questions to the assistant against one sandbox server that the
 * tests share. `beforeAll` opens it and signs a user in, and `signedIn` then supplies the user id.
 * Where a test needs a particular answer, it queues it with `answerNext` before the call that is
 * to receive it, so the order of those lines matters.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { askAssistant } from './assistant'
import { applyAsAffiliate, hasAppliedAsAffiliate, sendHelpRequest } from './support'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/app-version', () => ({ getCurrentVersion: () => '1.0.0' }))
// With null in these fields, `askAssistant` has to use its fallbacks. `DeviceType` needs both
// directions: a null type becomes `DeviceType.UNKNOWN`, which is 0, and `DeviceType[0]` turns that
// into "UNKNOWN".
vi.mock('expo-device', () => ({
  DeviceType: { 0: 'UNKNOWN', UNKNOWN: 0 },
  deviceType: null,
  deviceName: null,
  modelName: null,
  osName: null,
  osVersion: null,
  isDevice: false,
}))

let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await openSandbox()
  actAs(await sandbox.signIn('maya@example.com'))
})
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Otherwise an application remembered by an earlier test would make `hasAppliedAsAffiliate` true
  // in a later one.
  entries.clear()
})
afterAll(() => sandbox.close())

const answerNext = (path: string, answer: object) => sandbox.post('/sandbox/next', { path, ...answer })
const lastMail = async () => (await sandbox.outbox.read({ to: 'support@example.com', limit: 1 }))[0]

const request = { name: ' Maya ', email: 'maya@example.com', message: ' My secret\nquestion ' }
const application = { name: 'Maya', age: '31', instagramUsername: '@maya', tiktokUsername: '@maya.hair' }

test('what she writes to support arrives, trimmed', async () => {
  await sendHelpRequest(signedIn.userId, request)
  expect(await lastMail()).toMatchObject({ body: '[From: Maya]\nMy secret\nquestion' })
  await applyAsAffiliate(signedIn.userId, application)
  expect(await lastMail()).toMatchObject({ body: 'Age 31\nInstagram @maya\nTikTok @maya.hair' })
  expect(await hasAppliedAsAffiliate()).toBe(true)
})

// There is no `expect` here: the test passes if neither promise rejects, although an empty body
// and "OK" are not JSON.
test.each(['', 'OK'])('only the status says whether it arrived, even with the answer "%s"', async body => {
  await answerNext('/support/help-request', { status: 202, body })
  await sendHelpRequest(signedIn.userId, request)
  await answerNext('/support/ambassador', { status: 201, body })
  await applyAsAffiliate(signedIn.userId, application)
})

test("the sign-in page of a hotel's Wi-Fi is no answer", async () => {
  // Taken before the spy is installed. Calling `globalThis.fetch` inside the replacement would
  // call the replacement again without end.
  const ask = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    const isSupport = String(address).includes('/support/')
    // A `Response` made without options has status 200, so the status alone can't give the page
    // away.
    return isSupport ? new Response('<!DOCTYPE html><title>Welcome</title>') : ask(address, init)
  })
  await expect(sendHelpRequest(signedIn.userId, request)).rejects.toThrow('may or may not have gone through')
})

test('a refusal throws, and the log does not repeat what she typed', async () => {
  const refusal = { status: 400, body: { message: 'Unreadable: My secret question' } }
  await answerNext('/support/help-request', refusal)
  await expect(sendHelpRequest(signedIn.userId, request)).rejects.toMatchObject({ status: 400 })
  await answerNext('/support/ambassador', refusal)
  await expect(applyAsAffiliate(signedIn.userId, application)).rejects.toThrow()
  // `applyAsAffiliate` writes its entry after `send` has resolved, so a refusal leaves the phone
  // without one.
  expect(await hasAppliedAsAffiliate()).toBe(false)
  await answerNext('/orvi/chat', refusal)
  await expect(ask('My secret question')).rejects.toThrow()
  const log = vi.mocked(console.error)
  expect(log).toHaveBeenCalledTimes(3)
  // `String` comes first because `JSON.stringify` turns an `Error` into "{}", which would hide a
  // message that repeats her words.
  expect(JSON.stringify(log.mock.calls.flat().map(String))).not.toContain('secret')
})

const ask = (message: string, isFirstMessage = false) =>
  askAssistant({ message, isFirstMessage, sessionId: '1', userInfo: { userId: signedIn.userId } })

test('the assistant introduces itself, then answers', async () => {
  expect((await ask('Hello', true)).texts[0]).toMatch(/^Hi!/)
  expect((await ask('Where are my fees?')).texts[0]).toMatch(/^You asked: Where are my fees\?/)
})

// `items` wins over the other fields even when it is empty, and then no `raw` is given. Next come
// the texts in `data`, then the first usable one of the remaining fields: an empty `output_text`
// is passed over for `reply`, and a `result` that is an object or a number is ignored. If no text
// is left, the whole answer comes back as `raw`, indented by two spaces.
test.each<[string, object, object]>([
  ['with its data', { ok: true, data: { assistant_output_text: 'A' }, reply: 'B' }, { texts: ['A'] }],
  ['with the first of several texts', { output_text: '', reply: 'B', result: 'C' }, { texts: ['B'] }],
  ['with a result that is no text', { result: { a: 1 }, finalOutput: 'D' }, { texts: ['D'] }],
  ['in several pieces', { reply: 'B', items: ['1', { a: 1 }] }, { texts: ['1', '{\n  "a": 1\n}'] }],
  ['with nothing to say', { reply: 'B', items: [] }, { texts: [] }],
  ['without a text', { result: 1 }, { texts: [], raw: '{\n  "result": 1\n}' }],
])('the assistant can answer %s', async (_, body, reply) => {
  await answerNext('/orvi/chat', { status: 200, body })
  expect(await ask('Hello')).toEqual(reply)
})

// Unlike `result`, `reply` isn't filtered by type, so the object gets as far as the check that
// throws.
test('an answer that is no text fails', async () => {
  await answerNext('/orvi/chat', { status: 200, body: { reply: { a: 1 } } })
  await expect(ask('Hello')).rejects.toThrow()
})
