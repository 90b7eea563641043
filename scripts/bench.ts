// What she waits for, one line for each. Machines differ and are noisy, so everything is a ratio within one run.
import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { demonstrationEmail } from '../sandbox/seeds/studio'
import { startSandbox } from '../sandbox/server'
import { findChromium } from '../tests/e2e/chromium'
import { openSandbox } from '../tests/sandbox'
import { buildWeb, exportWeb, webRoot } from './web-build'

const scratch = mkdtempSync(join(tmpdir(), 'bench-'))
const browser = await chromium.launch({ executablePath: findChromium() })

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN

/** An Expo app with one word on its only screen, built as ours is. */
function buildEmptyApp(): string {
  const [project, output] = [join(scratch, 'empty'), join(scratch, 'empty-web')]
  const expo = {
    name: 'Empty',
    slug: 'empty',
    plugins: [['expo-router', { root: 'routes' }]],
    web: { output: 'single' },
    experiments: { reactCompiler: true },
  }
  const files = {
    'app.json': JSON.stringify({ expo }),
    'package.json': JSON.stringify({ name: 'empty', main: 'expo-router/entry' }),
    // Metro's cache would go on with the routes of the last run's folder.
    'metro.config.js': `const { getDefaultConfig } = require('expo/metro-config')
      module.exports = { ...getDefaultConfig(__dirname), cacheVersion: __dirname }`,
    'routes/index.js': `import { Text } from 'react-native'\nexport default () => <Text>Empty</Text>`,
  }
  mkdirSync(join(project, 'routes'), { recursive: true })
  symlinkSync(join(import.meta.dirname, '../node_modules'), join(project, 'node_modules'))
  for (const [name, content] of Object.entries(files)) writeFileSync(join(project, name), content)
  exportWeb(project, output)
  return output
}

const serve = (name: string, root: string) =>
  startSandbox({ port: 0, folder: join(scratch, name), seed: 'studio', webRoot: root })

/** Signed in, in a browser that has never seen the app. */
async function newPage(url: string) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await context.request.post(`${url}/sandbox/session`, { data: { email: demonstrationEmail } })
  return context.newPage()
}

/** Milliseconds from opening the page until the text is there. */
async function timeToText(url: string, text: string): Promise<number> {
  const page = await newPage(url)
  // As text, since tsx adds a helper to functions that the page doesn't have.
  await page.addInitScript(`requestAnimationFrame(function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) window.shownAt = performance.now()
    else requestAnimationFrame(look)
  })`)
  await page.goto(url)
  const shownAt = await page.waitForFunction('window.shownAt')
  const ms = Number(await shownAt.jsonValue())
  await page.context().close()
  return ms
}

/** What the app asks the data service for until it rests. */
async function readsAtStart(url: string): Promise<string[]> {
  const page = await newPage(url)
  const reads: string[] = []
  page.on('request', request => {
    const table = /\/rest\/v1\/(\w+)/.exec(request.url())?.[1]
    if (table && ['GET', 'HEAD'].includes(request.method())) reads.push(table)
  })
  await page.goto(url)
  await page.getByText('Business Tools').waitFor()
  await page.waitForLoadState('networkidle')
  await page.context().close()
  return reads
}

async function benchStart() {
  buildWeb()
  const [app, empty] = await Promise.all([serve('app', webRoot), serve('none', buildEmptyApp())])
  const times = { app: [] as number[], empty: [] as number[] }
  for (let run = 0; run < 9; run++) {
    times.app.push(await timeToText(app.url, 'Business Tools'))
    times.empty.push(await timeToText(empty.url, 'Empty'))
  }
  const reads = await readsAtStart(app.url)
  await Promise.all([app.stop(), empty.stop()])
  const [ours, theirs] = [median(times.app), median(times.empty)]
  console.log(
    `Time to the first screen: ${(ours / theirs).toFixed(2)} times that of an empty app (${ours.toFixed()} against ${theirs.toFixed()} ms)`,
  )
  console.log(`Reads of the data service until then: ${reads.length} (${reads.join(', ')})`)
}

/** Fills her book up to this many clients. */
async function fillBook({ server }: Awaited<ReturnType<typeof openSandbox>>, size: number) {
  const { data: book } = await server.from('client_beautician').select('user_id').throwOnError()
  const user_id = book[0]?.user_id ?? ''
  const people = Array.from({ length: size - book.length }, (_, n) => ({
    phone_number: `1212${5_000_000 + size + n}`,
  }))
  for (let start = 0; start < people.length; start += 1_000) {
    const page = people.slice(start, start + 1_000)
    const { data } = await server.from('client_info').insert(page).select('client_id').throwOnError()
    const links = data.map(({ client_id }) => ({
      user_id,
      client: client_id,
      full_name: `Client ${client_id}`,
    }))
    await server.from('client_beautician').insert(links).throwOnError()
  }
}

/** Milliseconds from leaving another screen of the running app until the first client is there. */
async function timeToClients(url: string): Promise<number> {
  const page = await newPage(url)
  await page.goto(`${url}/parts`)
  await page.getByRole('searchbox').waitFor()
  await page.waitForLoadState('networkidle')
  const ms = await page.evaluate(`new Promise(resolve => {
    const start = performance.now()
    history.pushState(null, '', '/main/dashboard/clients')
    dispatchEvent(new PopStateEvent('popstate'))
    requestAnimationFrame(function look() {
      if (document.body.innerText.includes('Abigail Stone')) resolve(performance.now() - start)
      else requestAnimationFrame(look)
    })
  })`)
  await page.context().close()
  return Number(ms)
}

async function benchClients() {
  buildWeb()
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  const times: number[] = []
  for (const size of [50, 5_000]) {
    await fillBook(sandbox, size)
    const runs: number[] = []
    for (let run = 0; run < 9; run++) runs.push(await timeToClients(sandbox.url))
    times.push(median(runs))
  }
  await sandbox.close()
  const [few = 0, many = 0] = times
  console.log(
    `Opening 5,000 clients: ${(many / few).toFixed(2)} times as long as 50 (${many.toFixed()} against ${few.toFixed()} ms)`,
  )
}

await benchStart()
await benchClients()
await browser.close()
rmSync(scratch, { recursive: true })
