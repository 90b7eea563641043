/*
 * Starts a real sandbox and checks it from outside, through the data client, plain HTTP and
 * WebSocket calls. One sandbox and two signed-in accounts, Maya and June, are made before the
 * first test and shared by the describe blocks, so rows, files and settings that one test leaves
 * behind are there for the next. Many checks read a 404 from an address without a route as proof
 * that a request got past the guards. The last test opens sandboxes of its own, because it has to
 * stop them and start again on the same folder.
 */
import { once } from 'node:events'
import { rmSync, writeFileSync } from 'node:fs'
import { get, request as httpRequest } from 'node:http'
import { networkInterfaces } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { format } from 'node:util'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import WebSocket from 'ws'
import { openSandbox } from '@/tests/sandbox'
import { claimFolder, markOf } from './data-folder'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>
type Professional = Awaited<ReturnType<Sandbox['signIn']>>

/**
 * Short enough for a test to outlast a token: the live updates sleep for 6 + 1 = 7 seconds and
 * then expect changes to keep arriving.
 */
const tokenSeconds = 6
/**
 * Changes arrive over a socket some time after the write has returned. `vi.waitFor` gives up after
 * one second by default, so the waits get ten.
 */
const patience = { timeout: 10_000 }
let sandbox: Sandbox
let maya: Professional
let june: Professional

beforeAll(async () => {
  // The app's origin differs from the sandbox's own address. That lets the tests below tell the
  // one foreign origin that is let in from those that are refused.
  sandbox = await openSandbox({ tokenSeconds, appOrigin: 'http://localhost:5000' })
  maya = await sandbox.signIn('maya@example.com')
  june = await sandbox.signIn('june@example.com')
})

afterAll(async () => {
  // The clients hang up before the server goes, since a realtime client that loses its connection
  // tries to open it again.
  await maya.client.realtime.disconnect()
  await june.client.realtime.disconnect()
  await sandbox.close()
})

/**
 * The times are fixed, as only two things matter here: the owner, by whom changes are filtered,
 * and the reason, which the listener writes down.
 */
const timeOff = (userId: string, reason: string) => ({
  user_id: userId,
  start_time: '2026-03-02T09:00:00+00:00',
  end_time: '2026-03-02T12:00:00+00:00',
  reason,
})

describe('data', () => {
  test('the client reads numbers as numbers and instants as a hosted project sends them', async () => {
    const { data, error } = await maya.client
      .from('services')
      .insert({ user_id: maya.userId, name: 'Cut', price: 45.5 })
      .select('price, created_at')
      .single()
    expect(error).toBeNull()
    // The offset has to be spelled `+00:00`. The same instant ending in `Z`, as `toISOString`
    // writes it, would not match.
    expect(data).toEqual({
      price: 45.5,
      created_at: expect.stringMatching(/^\d{4}-\d\d-\d\dT[\d:.]+\+00:00$/),
    })
  })

  test('the output says where a write was refused, but nothing that was written', async () => {
    // Keeps the refusals out of the test output and records them, so that what was printed can be
    // searched.
    const output = vi.spyOn(console, 'error').mockReturnValue()
    const services = maya.client.from('services')
    const row = { user_id: maya.userId, name: 'secret' }
    // Three refusals of different kinds, each with the word `secret` in what was sent: a colour
    // that breaks a check, a text for a number, and a filter that can't be read. Each has to print
    // exactly one message.
    await services.insert({ ...row, appointment_color: 9 })
    await services.insert({ ...row, price: 'secret' as never })
    await services.select().or('name.is.secret')
    // Puts the arguments together as `console.error` would, so the search covers the text that a
    // reader of the output would see.
    const printed = output.mock.calls.map(args => format(...args))
    expect(printed).toHaveLength(3)
    expect(printed[0]).toContain('services_appointment_color_check')
    expect(printed.join()).not.toContain('secret')
  })

  test('a value that its column cannot hold breaks nothing', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    const questions = () => maya.client.from('form_questions').select()
    // The first value fits the column and matches no row, the second can't be turned into the
    // column's type. The read without a filter then shows that the service still answers after the
    // failure.
    expect((await questions().filter('options', 'eq', '{}')).data).toEqual([])
    expect((await questions().filter('options', 'eq', '{"a": 1}')).error).not.toBeNull()
    expect((await questions()).error).toBeNull()
  })

  test('a refused check counts as a refusal, not as a broken server', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    const negative = { user_id: maya.userId, name: 'Cut', price: -1 }
    const { error, status } = await sandbox.server.from('services').insert(negative)
    expect(status).toBe(400)
    expect(error?.message).toContain('not negative')
  })

  test('an account has its row from the start, and sees no other', async () => {
    // The query has no filter, although June's account exists by now. That only Maya's row comes
    // back is the work of the data service.
    const { data } = await maya.client.from('users').select('user_id, onboard')
    expect(data).toEqual([{ user_id: maya.userId, onboard: false }])
  })
})

describe('live updates', () => {
  // Resolves once the channel is subscribed, so a write made after it can't be missed. The
  // returned list goes on filling: `INSERT Dentist` for a new row, and for a deleted one the names
  // of the columns that are still known, as in `DELETE id`.
  const listen = async ({ client, userId }: Professional) => {
    const heard: string[] = []
    const filter = `user_id=eq.${userId}`
    // Her token may have expired since she signed in.
    await client.realtime.setAuth()
    // Any status other than `SUBSCRIBED` rejects, so a failed subscription ends the test at once
    // with its cause instead of running into a timeout.
    await new Promise<void>((resolve, reject) => {
      client
        .channel(`vacation_hours_${userId}`)
        .on('postgres_changes', { event: '*', schema: 'api', table: 'vacation_hours', filter }, change =>
          heard.push(
            `${change.eventType} ${'reason' in change.new ? change.new.reason : Object.keys(change.old)}`,
          ),
        )
        .subscribe((status, error) =>
          status === 'SUBSCRIBED' ? resolve() : reject(error ?? new Error(status)),
        )
    })
    return heard
  }

  test('reach their owner only, and go on after the first token has expired', async () => {
    const heardByMaya = await listen(maya)
    const heardByJune = await listen(june)
    const table = maya.client.from('vacation_hours')

    const { data } = await table.insert(timeOff(maya.userId, 'Dentist')).select('id').single().throwOnError()
    await vi.waitFor(() => expect(heardByMaya).toEqual(['INSERT Dentist']), patience)

    // Real time has to pass here. After 7 seconds the 6-second token that opened the channel is
    // out of date, and the update below must arrive all the same.
    await sleep((tokenSeconds + 1) * 1000)
    await table.update({ reason: 'Holiday' }).eq('id', data.id).throwOnError()
    await vi.waitFor(() => expect(heardByMaya).toEqual(['INSERT Dentist', 'UPDATE Holiday']), patience)

    await table.delete().eq('id', data.id).throwOnError()
    await vi.waitFor(() => expect(heardByMaya).toContain('DELETE id'), patience)
    // June's list must equal this one entry, so the insert and the update did not reach her. The
    // deletion does, but it carries nothing except the row's id.
    await vi.waitFor(() => expect(heardByJune).toEqual(['DELETE id']), patience)
  })
})

describe('storage', () => {
  const photo = new Blob([new Uint8Array([1, 2, 3])], { type: 'image/png' })
  // `upsert` lets a second upload to the same path replace the first instead of being refused. The
  // declared type is taken from the blob.
  const upload = (path: string, file = photo) =>
    maya.client.storage.from('avatars').upload(path, file, { upsert: true, contentType: file.type })

  test('a picture in her own folder can be replaced and is read by everybody', async () => {
    const path = `${maya.userId}/1.png`
    expect((await upload(path)).error).toBeNull()
    expect((await upload(path)).error).toBeNull()
    const { publicUrl } = maya.client.storage.from('avatars').getPublicUrl(path).data
    // A plain `fetch` without key or token, as any visitor would make it.
    const picture = await fetch(publicUrl)
    expect(picture.headers.get('content-type')).toBe('image/png')
    expect(new Uint8Array(await picture.arrayBuffer())).toEqual(new Uint8Array([1, 2, 3]))
  })

  // The paths are functions because the table is built while the tests are being collected, before
  // `beforeAll` has signed anybody in. In the last row the folder is her own, so only the type of
  // the file can be the reason for the refusal.
  test.each([
    ["another's folder", () => `${june.userId}/1.png`, photo],
    ['a folder outside', () => `${maya.userId}/../../keys.png`, photo],
    ['another kind of file', () => `${maya.userId}/2.png`, new Blob(['<script>'], { type: 'text/html' })],
  ])('%s is refused', async (_, path, file) => {
    expect((await upload(path(), file)).error).not.toBeNull()
  })
})

describe('who may call', () => {
  test('each token opens only its own service', async () => {
    // One account has two kinds of token: the one made for `supabase` opens the data service, the
    // one without a name opens the app's API.
    const dataToken = await maya.token('supabase')
    const apiToken = await maya.token()
    const readUsers = (token: string) =>
      fetch(`${sandbox.url}/rest/v1/users`, {
        headers: {
          apikey: sandbox.keys.publishableKey,
          authorization: `Bearer ${token}`,
          'accept-profile': 'api',
        },
      })
    // There is no route at `/stripe/x`. A 404 therefore means that the token was accepted and the
    // request went through to the end, a 401 that it was stopped on the way.
    const callApi = (token: string) => sandbox.post('/stripe/x', {}, { authorization: `Bearer ${token}` })

    expect((await readUsers(dataToken)).status).toBe(200)
    expect((await readUsers(apiToken)).status).toBe(401)
    expect((await callApi(apiToken)).status).toBe(404)
    expect((await callApi(dataToken)).status).toBe(401)
    expect(await (await callApi('')).json()).toEqual({
      message: 'Authentication required',
      error: 'Authentication required',
    })
  })

  // Here, too, 404 means that the caller was let through. An empty `user_id` counts as naming
  // nobody, while a foreign id is refused even when it sits inside `appointment`.
  test.each([
    [{ user_id: 'me' }, 404],
    [{ user_id: '' }, 404],
    [{ user_id: 'user_other' }, 403],
    [{ appointment: { user_id: 'user_other' } }, 403],
    [{ account_id: 'acct_other' }, 403],
  ])('speaking for %j gives %i', async (body, status) => {
    // Maya's id isn't known when the table is built, so `"me"` stands in its place until now. The
    // quotes are part of the search, so only a whole value is replaced.
    const own = JSON.parse(JSON.stringify(body).replace('"me"', `"${maya.userId}"`))
    const answer = await sandbox.post('/stripe/x', own, { authorization: `Bearer ${await maya.token()}` })
    expect(answer.status).toBe(status)
  })

  // A missing body passes the check and ends at the absent route. `[]` is valid JSON but has no
  // fields to check, so it gets the same 400 as text that can't be parsed.
  test.each([
    ['no body', undefined, 404],
    ['a body that is not an object', '[]', 400],
    ['a body that is not JSON', 'user_id=1', 400],
  ])('a call with %s', async (_, body, status) => {
    const headers = { authorization: `Bearer ${await maya.token()}` }
    expect((await fetch(`${sandbox.url}/stripe/x`, { method: 'POST', headers, body })).status).toBe(status)
  })

  test('pages of other sites get no answer, the app at its own address does', async () => {
    const call = (origin: string) =>
      sandbox.post('/sandbox/session', { email: 'maya@example.com' }, { origin })
    expect((await call('https://example.com')).status).toBe(403)
    const answer = await call('http://localhost:5000')
    expect(answer.status).toBe(200)
    // The header has to name the origin itself, because browsers don't accept `*` for requests
    // with credentials.
    expect(answer.headers.get('access-control-allow-origin')).toBe('http://localhost:5000')
  })

  // A request from elsewhere is let in only as a visit: `cross-site` with `document` gives 200,
  // with `image` 403. `same-site` counts as elsewhere as well, since another port on this machine
  // is the same site but not the same origin.
  test.each([
    ['a picture on another website', 'cross-site', 'image', 403],
    ['a frame of another local server', 'same-site', 'iframe', 403],
    ['a link on another website', 'cross-site', 'document', 200],
    ['the page itself', 'same-origin', 'empty', 200],
  ])('what %s asks of /sandbox', async (_, site, dest, status) => {
    const headers = { 'sec-fetch-site': site, 'sec-fetch-dest': dest }
    const [answer] = await once(get(`${sandbox.url}/sandbox`, { headers }), 'response')
    // `resume` throws the body away, so that the connection doesn't wait for a reader, and returns
    // the response for its status.
    expect(answer.resume().statusCode).toBe(status)
  })

  test('only the app shows these pages in a frame', async () => {
    const { headers } = await fetch(`${sandbox.url}/site`)
    expect(headers.get('content-security-policy')).toBe("frame-ancestors 'self' http://localhost:5000")
  })

  test.each([
    [{ host: '127.0.0.1:80' }, true],
    [{ host: 'localhost', origin: 'http://localhost:5000' }, true],
    [{ host: 'localhost', origin: 'https://example.com' }, false],
    [{ host: 'example.com', origin: 'http://example.com' }, false],
    [{ host: '127.0.0.1.example.com' }, false],
  ])('a request with %j is answered: %s', async (headers, isAnswered) => {
    // `fetch` would set the host itself.
    const [answer] = await once(get(`${sandbox.url}/sim/firebase/config`, { headers }), 'response')
    expect(answer.resume().statusCode).toBe(isAnswered ? 200 : 403)
    // The upgrade to a WebSocket doesn't run through the app's middleware. The server hands the
    // same check to the realtime part, so it is tested there separately.
    const socket = new WebSocket(`${sandbox.url}/realtime/v1/websocket`, { headers })
    const opened = new Promise(resolve => {
      socket.on('open', () => resolve(true)).on('error', () => resolve(false))
    })
    expect(await opened).toBe(isAnswered)
    socket.terminate()
  })

  test('neither a malformed message nor an endless request ends the sandbox', async () => {
    // The handshake is written by hand to get at the bare socket, as a WebSocket client would send
    // only well-formed messages.
    const upgrade = httpRequest(`${sandbox.url}/realtime/v1/websocket`, {
      headers: {
        connection: 'Upgrade',
        upgrade: 'websocket',
        'sec-websocket-key': Buffer.alloc(16).toString('base64'),
        'sec-websocket-version': '13',
      },
    }).end()
    const [, socket] = await once(upgrade, 'upgrade')
    // A first byte of 0xff sets reserved bits that no extension has claimed, which is a protocol
    // error. The socket has to be read to its end, or `close` would not be emitted.
    socket.end(Buffer.alloc(8, 0xff))
    await once(socket.resume(), 'close')

    // The announced length of 1,000,000,000 bytes is above the limit of 50 × 1024 × 1024 =
    // 52,428,800, so the answer can come before any of the body does.
    const request = httpRequest(`${sandbox.url}/sandbox/outbox`, {
      method: 'DELETE',
      headers: { 'content-length': 10 ** 9 },
    })
    // Node holds the headers back until the first write or the end of a request, and neither
    // happens here.
    request.flushHeaders()
    const [answer] = await once(request, 'response')
    request.destroy()
    expect(answer.statusCode).toBe(413)
  })

  test('nobody on the network reaches it', async () => {
    const outside = Object.values(networkInterfaces()).flatMap(all => all?.filter(one => !one.internal) ?? [])
    const { port } = new URL(sandbox.url)
    for (const { address, family } of outside) {
      const host = family === 'IPv6' ? `[${address}]` : address
      // A refused connection makes `fetch` reject, whereas a 403 would resolve. So this shows that
      // nothing listens on the outer addresses, not merely that callers are turned away there.
      await expect(fetch(`http://${host}:${port}/sim/firebase/config`)).rejects.toThrow()
    }
  })
})

describe('controls', () => {
  test('an answer can be replaced, and lost after the work is done', async () => {
    // Both plans are made before either is used, and each waits for its own path. A plan serves
    // one request: the first read of the configuration gives 503, the next 200.
    await sandbox.post('/sandbox/next', {
      path: '/sim/firebase/config',
      status: 503,
      body: { message: 'Busy' },
    })
    await sandbox.post('/sandbox/next', { path: '/rest/v1/services', drop: true })
    expect((await fetch(`${sandbox.url}/sim/firebase/config`)).status).toBe(503)
    expect((await fetch(`${sandbox.url}/sim/firebase/config`)).status).toBe(200)

    const services = maya.client.from('services')
    // The client sees a failure, yet the row has been written, as when a connection breaks just
    // before the answer. The read after it must find exactly one.
    expect((await services.insert({ user_id: maya.userId, name: 'Colour', price: 90 })).error).not.toBeNull()
    expect((await services.select('name').eq('name', 'Colour')).data).toHaveLength(1)
  })

  test.each([
    ['next', null],
    ['clock', {}],
    ['clock', { advance_minutes: 1e99 }],
  ])('%s refuses %j, and everything goes on', async (name, body) => {
    // A refused body must leave nothing behind: the configuration still answers normally, and
    // Maya's session still gives a token.
    expect((await sandbox.post(`/sandbox/${name}`, body)).status).toBe(400)
    expect((await fetch(`${sandbox.url}/sim/firebase/config`)).status).toBe(200)
    expect(await maya.token()).toBeTypeOf('string')
  })

  test('an unknown seed is refused and empties nothing', async () => {
    // A misspelt name. Maya's session has to outlive the refusal, which it shows by still giving a
    // token.
    expect((await sandbox.post('/sandbox/reset', { seed: 'studoi' })).status).toBe(400)
    expect(await maya.token()).toBeTypeOf('string')
  })

  test('configuration changes, and null removes a value', async () => {
    const configuration = async () => (await fetch(`${sandbox.url}/sim/firebase/config`)).json()
    expect(await configuration()).toMatchObject({ api_url: sandbox.url, affiliate_program: true })
    // Only the named fields change. Nothing puts the old values back, so later tests in this
    // sandbox can't count on them.
    await fetch(`${sandbox.url}/sandbox/config`, {
      method: 'PATCH',
      body: JSON.stringify({ api_url: 'http://localhost:1', affiliate_program: null }),
    })
    expect(await configuration()).toMatchObject({ api_url: 'http://localhost:1' })
    expect(await configuration()).not.toHaveProperty('affiliate_program')
  })

  test('the outbox shows what would have gone out, newest first', async () => {
    await sandbox.outbox.add({ kind: 'email', to: 'a@example.com', subject: 'Hello', body: 'First' })
    await sandbox.outbox.add({ kind: 'code', to: 'b@example.com', body: 'Second', code: '123456' })
    const read = async (query = '') => (await fetch(`${sandbox.url}/sandbox/outbox${query}`)).json()
    // `toMatchObject` also compares the length of a list, so these must be the only two messages.
    // A test placed before this one must not leave any in the shared outbox.
    expect(await read()).toMatchObject([
      { to: 'b@example.com', code: '123456' },
      { subject: 'Hello', links: [] },
    ])
    expect(await read('?to=a@example.com')).toHaveLength(1)
    expect(await (await fetch(`${sandbox.url}/sandbox`)).text()).toContain('123456')
  })
})

test('starting again keeps the data, and two servers never share a folder', async () => {
  const first = await openSandbox()
  const { userId } = await first.signIn('maya@example.com')
  // `stop` gives up the claim on the folder but leaves its files, so the next start can take it
  // over and find the same account.
  await first.stop()

  const again = await openSandbox({ folder: first.folder })
  expect((await again.signIn('maya@example.com')).userId).toBe(userId)
  await again.stop()

  const file = join(first.folder, 'process-id')
  // The parent process is sure to be running and is not this one, so its mark looks like that of
  // another sandbox at work.
  const anotherProcess = String(process.ppid)
  writeFileSync(file, markOf(anotherProcess) ?? '')
  await expect(openSandbox({ folder: first.folder })).rejects.toThrow(`in use by process ${anotherProcess}`)

  // Empty, damaged, or from a process whose id now belongs to another one.
  for (const mark of ['', 'damaged', `${anotherProcess} 1`]) {
    // Each of these marks must give way to a new claim. The last one names a running process, but
    // the rest of the mark doesn't fit it. `claimFolder` returns the function that gives the
    // folder up again, which is called at once to make room for the next round.
    writeFileSync(file, mark)
    claimFolder(first.folder)()
  }
  rmSync(first.folder, { recursive: true })
}, 120_000)
