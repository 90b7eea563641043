// Measures how long she waits and prints a line for each case. Machines differ and are noisy, so each line compares
// two times from the same run. `npm run bench inbox` measures only the cases with "inbox" in their name.
import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { type CDPSession, chromium, type Page } from '@playwright/test'
import { addDays } from 'date-fns/addDays'
import { addMinutes } from 'date-fns/addMinutes'
import { addMonths } from 'date-fns/addMonths'
import { addWeeks } from 'date-fns/addWeeks'
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'
import { format } from 'date-fns/format'
import { getDaysInMonth } from 'date-fns/getDaysInMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { startOfWeek } from 'date-fns/startOfWeek'
import { demonstrationEmail } from '../sandbox/seeds/studio'
import { findChromium } from '../tests/e2e/chromium'
import { openSandbox } from '../tests/sandbox'
import { formatDateForDB, formatTimeForDB } from '../utils/dates'
import { buildWeb, exportApp, webRoot } from './web-build'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

/** Measures the same thing with little data and with a lot. To add a case, put it into `growths`. */
type Growth = {
  name: string
  little: number
  much: number
  /** Brings the demonstration business to this size. */
  fill(sandbox: Sandbox, size: number): Promise<void>
  /** In milliseconds. */
  measure(url: string): Promise<number>
}

/** How many of ten photos each template shows at once. */
const photosAtOnce = { default: 10, glam: 3, minimalist: 6, editorial: 10 }

const growths: Growth[] = [
  {
    name: 'Showing her day, 2,000 appointments in the month against 20',
    little: 20,
    much: 2_000,
    fill: fillMonth,
    measure: url => timeToStart(url, herDay),
  },
  {
    name: 'A swipe to a week with 20 appointments a day, against an empty one',
    little: 0,
    much: 28 * 20,
    fill: (sandbox, size) => fillMonth(sandbox, size, startOfWeek(new Date()), 28),
    measure: timeToSwipe,
  },
  {
    name: 'Opening the schedule, 2,000 appointments in the month against 20',
    little: 20,
    much: 2_000,
    fill: fillMonth,
    measure: url => timeToOpen(url, '/main/to-do', firstOfToday, '/main/dashboard'),
  },
  {
    name: 'Opening the client book, 5,000 clients against 50',
    little: 50,
    much: 5_000,
    fill: fillBook,
    measure: url => timeToOpen(url, '/main/dashboard/clients', hasText('Abigail Stone')),
  },
  {
    name: 'Opening the inbox, 2,000 appointments of two years against 50',
    little: 50,
    much: 2_000,
    fill: fillInbox,
    measure: url => timeToOpen(url, '/main/dashboard/appointments', firstCard),
  },
  {
    name: 'Opening an appointment, 2,000 in the month against 20',
    little: 20,
    much: 2_000,
    fill: fillMonth,
    measure: async url => timed(await openSchedule(url), pressAppointment, wholeAppointment),
  },
  {
    name: 'Opening the payments tab, 5,000 payments against 50',
    little: 50,
    much: 5_000,
    fill: fillPayments,
    measure: url => timeToOpen(url, '/main/payments', `${latestPayment} && ${hasText('Incoming')}`),
  },
  {
    name: 'First rows of all transactions, 5,000 payments against 50',
    little: 50,
    much: 5_000,
    fill: fillPayments,
    measure: url => timeToOpen(url, '/main/payment/transactions', latestPayment),
  },
  {
    name: 'Opening the log of messages, 5,000 messages against 50',
    little: 50,
    much: 5_000,
    fill: fillLog,
    measure: url =>
      timeToOpen(
        url,
        '/main/dashboard/customize-profile/communication-status',
        hasText('latest@example.com'),
      ),
  },
  {
    name: 'Opening the news, 50 items against 5',
    little: 5,
    much: 50,
    fill: fillNews,
    measure: url => timeToOpen(url, '/main/dashboard/news', hasText('Oldest news')),
  },
  {
    name: 'First photos of the portfolio, 200 against 10',
    little: 10,
    much: 200,
    fill: fillPortfolio,
    measure: url => timeToOpen(url, '/main/dashboard/customize-profile/portfolio', firstPhotos),
  },
  {
    name: 'Opening the booking sheet, 5,000 clients and 300 services against 50 and 20',
    little: 50,
    much: 5_000,
    async fill(sandbox, clients) {
      await fillBook(sandbox, clients)
      await fillMenu(sandbox, clients === 50 ? 20 : 300)
    },
    measure: url =>
      timeToOpen(url, '/main/to-do/appointment-modals/appointment-add', hasText('Please select a service')),
  },
  {
    name: 'Opening "Add Charge" and its services, 300 against 10',
    little: 10,
    much: 300,
    fill: fillMenu,
    measure: async url => timed(await openCheckout(url), pressAddCharge, servicesToAdd),
  },
  ...Object.entries(photosAtOnce).map(([template, photos]) => ({
    name: `Opening her page, ${template}, 300 services and 100 photos against 10 of each`,
    little: 10,
    much: 300,
    async fill(sandbox: Sandbox, services: number) {
      await fillMenu(sandbox, services)
      await fillPortfolio(sandbox, services === 10 ? 10 : 100)
      await storeTemplate(sandbox, template)
    },
    measure: (url: string) => timeToOpen(url, '/main/profile', `${hasPhotos(photos)} && ${firstService}`),
  })),
  {
    name: 'Opening the business cards, 300 services and 100 photos against 10 of each',
    little: 10,
    much: 300,
    async fill(sandbox, services) {
      await fillMenu(sandbox, services)
      await fillPortfolio(sandbox, services === 10 ? 10 : 100)
    },
    measure: url => timeToOpen(url, '/main/business-cards', wholeCards),
  },
  {
    name: 'An undo in the editor of her page, 300 services and 60 photos against 10 of each',
    little: 10,
    much: 300,
    async fill(sandbox, services) {
      await fillMenu(sandbox, services)
      await fillPortfolio(sandbox, services === 10 ? 10 : 60)
    },
    measure: async url => timed(await hideLinks(url), pressUndo, linksTab),
  },
  {
    name: 'Opening the analytics, 10,000 appointments of two years against 300',
    little: 300,
    much: 10_000,
    fill: (sandbox, size) => fillMonth(sandbox, size, startOfMonth(addDays(new Date(), -700)), 730),
    measure: url =>
      timeToOpen(url, '/main/dashboard/analytics', `${hasText('Fill Rate')} && ${hasText('#1 value')}`),
  },
]

// The card of her day shows its list only once the appointments are there.
const herDay = `document.querySelector('[role=list] [role=listitem]') || ${hasText('Nothing on the books')}`

const firstAppointment = `document.querySelector('[role=button][aria-label*=" AM, "]')`
const pressAppointment = `${firstAppointment}.click()`
// The form answers come from the server and are always the last to appear.
const wholeAppointment = hasText('No form answers available')

const firstCard = `document.querySelector('[role=button][aria-label*=", Unpaid, "]')`

const pressAddCharge = `document.querySelector('[aria-label="Add Charge"]').click()`
// Opens the list of services as soon as it can be pressed, then finds the first one.
const servicesToAdd = `(document.querySelector('[aria-label^="Select a service"][aria-expanded=false]')?.click(),
  document.querySelector('[role=radio]'))`

// The latest payment that `fillPayments` makes. Her balance adds the word "Incoming" once its figures are there.
const latestPayment = hasText('+$77.77')

// Enough to fill the screen, all of them drawn.
const firstPhotos = `[...document.querySelectorAll('[role=button] img')].filter(
  ({ complete, naturalWidth }) => complete && naturalWidth > 0).length >= 6`

// In any view of the schedule.
const firstOfToday = `document.querySelector('[aria-label^="12:00 AM, "]')`

// One template writes it in capitals.
const firstService = `/consultation/i.test(document.body?.innerText)`
const hasPhotos = (count: number) =>
  `document.querySelectorAll('[role=button] > [data-expoimage] img').length >= ${count}`

// She can share them once they have all their typefaces and photos.
const wholeCards = `document.querySelector('[aria-label="Share Card"]:not([aria-disabled=true])')`

const pressUndo = `document.querySelector('[aria-label="Undo"]').click()`
const linksTab = `document.querySelector('[role=tab][aria-label="Links"]')`

const scratch = mkdtempSync(join(tmpdir(), 'bench-'))
const browser = await chromium.launch({ executablePath: findChromium() })

/** The medians of two measurements. They take turns, so that whatever else the machine does slows down both. */
async function inTurn(ours: () => Promise<number>, other: () => Promise<number>): Promise<[number, number]> {
  const times: [number, number][] = []
  for (let run = 0; run < 9; run++) times.push([await ours(), await other()])
  const median = (side: 0 | 1) => times.map(pair => pair[side]).sort((a, b) => a - b)[4] ?? Number.NaN
  return [median(0), median(1)]
}

const printRatio = (name: string, [ours, other]: [number, number]) =>
  console.log(`${name}: ${(ours / other).toFixed(2)} times (${ours.toFixed()} against ${other.toFixed()} ms)`)

async function benchStart() {
  const [app, empty] = await Promise.all([
    openSandbox({ seed: 'studio', webRoot }),
    openSandbox({ seed: 'studio', webRoot: await buildEmptyApp() }),
  ])
  const times = await inTurn(
    () => timeToStart(app.url, herDay),
    () => timeToStart(empty.url, hasText('Empty')),
  )
  printRatio('Time until her day is there, against an empty app', times)
  await printReads('at the start', await newPage(app.url), async page => {
    await page.goto(app.url)
    await page.waitForFunction(herDay)
  })
  await fillMonth(app, 20)
  await printReads('to open an appointment', await openSchedule(app.url), async page => {
    await page.evaluate(pressAppointment)
    await page.waitForFunction(wholeAppointment)
  })
  await Promise.all([app.close(), empty.close()])
}

/** After a save only what it changed is read again. */
async function benchSaves() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  await fillMonth(sandbox, 20)
  const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()
  const choose = async (page: Page, from: string, role: 'radio' | 'checkbox', name: RegExp) => {
    await press(page, from)
    await page.getByRole(role, { name }).first().click()
  }
  /** What was saved comes back over the live channel, a second later. */
  const saveWith = (name: string, then: string) => async (page: Page) => {
    await press(page, name)
    await page.waitForFunction(hasText(then))
    await page.waitForTimeout(3_000)
  }

  const booking = await openSchedule(sandbox.url)
  await goTo(booking, '/main/to-do/appointment-modals/appointment-add')
  await choose(booking, 'Select a client', 'radio', /^Jasmine Tran/)
  await choose(booking, 'Select a service or package', 'checkbox', /^Signature Cut/)
  await choose(booking, 'Select a time', 'radio', /^4:00 PM/)
  await booking.waitForLoadState('networkidle')
  await printReads('after a booking', booking, saveWith('Create', 'Appointment Created!'))

  const cancelling = await openSchedule(sandbox.url)
  await cancelling.evaluate(pressAppointment)
  await press(cancelling, 'Appointment menu')
  await cancelling.getByRole('menuitem', { name: 'Cancel Appointment' }).click()
  await cancelling.getByRole('radio', { name: 'Emergency / sick' }).click()
  await cancelling.waitForLoadState('networkidle')
  await printReads(
    'after a cancellation',
    cancelling,
    saveWith('Cancel Appointment', 'Appointment cancelled'),
  )

  const { data: row } = await sandbox.server.from('appointments').select('user_id, client').limit(1).single()
  const asked = { ...row, type: 'Service', date: '2030-05-14', start_time: '10:00', end_time: '11:00' }
  await sandbox.server
    .from('appointments')
    .insert(asked as never)
    .throwOnError()
  const confirming = await openSchedule(sandbox.url)
  await goTo(confirming, '/main/dashboard/appointments?source=to-do')
  await press(confirming, /Requested,/)
  await press(confirming, 'Confirm')
  await confirming.getByText('Confirm Without Deposit').waitFor()
  // Opening a request marks it as read, which comes back as well.
  await confirming.waitForTimeout(3_000)
  await confirming.waitForLoadState('networkidle')
  await printReads(
    'after a confirmation',
    confirming,
    saveWith('Confirm Without Deposit', 'No pending appointments'),
  )
  await sandbox.close()
}

async function benchGrowth({ name, little, much, fill, measure }: Growth) {
  const open = async (size: number) => {
    const sandbox = await openSandbox({ seed: 'studio', webRoot })
    await fill(sandbox, size)
    return sandbox
  }
  const [large, small] = await Promise.all([open(much), open(little)])
  const times = await inTurn(
    () => measure(large.url),
    () => measure(small.url),
  )
  printRatio(name, times)
  await Promise.all([large.close(), small.close()])
}

/** If a task takes longer than a tenth of a second, she has to wait for the letters she types. */
async function benchSearch() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  const printSearch = async (what: string, path: string, shown: string) => {
    const page = await newPage(sandbox.url)
    await page.goto(sandbox.url + path)
    await page.waitForFunction(shown)
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    await printLongestTask(`while she searches ${what}`, page, () =>
      page.getByRole('searchbox').pressSequentially('silk press', { delay: 300 }),
    )
  }
  await fillInbox(sandbox, 5_000)
  await printSearch('5,000 appointments', '/main/dashboard/appointments', firstCard)
  await fillPayments(sandbox, 3_000)
  await printSearch('3,000 payments', '/main/payment/transactions', latestPayment)
  await sandbox.close()
}

/** Five swipes to the next month, on a slow phone. */
async function benchMonths() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  await fillInbox(sandbox, 5_000)
  const page = await newPage(sandbox.url)
  await page.goto(`${sandbox.url}/main/to-do`)
  await page.getByRole('button', { name: 'Views and settings' }).click()
  await page.getByText('Month View').click()
  const title = (months: number) =>
    page.getByRole('heading', { name: format(addMonths(new Date(), months), 'MMMM yyyy') })
  await title(0).waitFor()
  await page.waitForLoadState('networkidle')
  await slowDown(page)
  await printLongestTask('while she swipes through five months', page, async () => {
    const touch = await touchesOf(page)
    for (let month = 1; month <= 5; month++) {
      await touch('touchStart', { x: 340, y: 500 })
      for (let x = 320; x >= 80; x -= 20) await touch('touchMove', { x, y: 500 })
      await touch('touchEnd')
      await title(month).waitFor()
      await page.waitForTimeout(1_000)
    }
  })
  await sandbox.close()
}

/** What she opens and drags to give her page and her cards their look, on a slow phone. */
async function benchLooks() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  await fillPortfolio(sandbox, 60)

  const dashboard = await newPage(sandbox.url)
  await dashboard.goto(sandbox.url)
  await dashboard.waitForFunction(herDay)
  await slowDown(dashboard)
  await printLongestTask('while her business cards open', dashboard, async () => {
    await goTo(dashboard, '/main/business-cards')
    await dashboard.waitForFunction(wholeCards)
  })

  const editor = await newPage(sandbox.url)
  await editor.goto(`${sandbox.url}/main/profile/edit-mode`)
  await editor.getByRole('button', { name: 'Style', exact: true }).click()
  const { x, y } = await editor
    .getByRole('button', { name: 'Rose Garden' })
    .boundingBox()
    .then(box => box ?? Promise.reject(new Error('There is no strip of colours.')))
  const phone = await slowDown(editor)
  await printLongestTask('while she drags the strip of colours', editor, () =>
    scroll(phone, { x: x + 10, y: y + 10, xDistance: -1_500, speed: 1_000 }),
  )
  await sandbox.close()
}

/** Makes the page's processor four times slower, as on a phone that is a few years old. */
async function slowDown(page: Page) {
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return phone
}

type Scroll = { x: number; y: number; xDistance?: number; yDistance?: number; speed: number }

const scroll = (phone: CDPSession, by: Scroll) =>
  phone.send('Input.synthesizeScrollGesture', { ...by, gestureSourceType: 'mouse' })

/** How she goes through her long lists, on a slow phone. */
async function benchLists() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  await fillBook(sandbox, 2_000)
  await fillInbox(sandbox, 2_000)
  const print = async (
    name: string,
    path: string,
    shown: string,
    act: (page: Page, phone: CDPSession) => Promise<unknown>,
  ) => {
    const page = await newPage(sandbox.url)
    await page.goto(sandbox.url + path)
    await page.waitForFunction(shown)
    await page.waitForLoadState('networkidle')
    const phone = await slowDown(page)
    await printLongestTask(name, page, () => act(page, phone))
  }
  const scrollDown = (_: Page, phone: CDPSession) =>
    scroll(phone, { x: 195, y: 700, yDistance: -6_000, speed: 2_000 })
  const search = (page: Page) => page.getByRole('searchbox').pressSequentially('client 12', { delay: 300 })

  const clients = ['/main/dashboard/clients', hasText('Abigail Stone')] as const
  await print('while she scrolls 2,000 clients', ...clients, scrollDown)
  await print('while she searches 2,000 clients', ...clients, search)
  await print('while she scrolls 2,000 appointments', '/main/dashboard/appointments', firstCard, scrollDown)
  await sandbox.close()
}

/** How long the style tab takes with all its swatches. */
async function benchTabs() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  const button = (name: string) => `document.querySelector('[role=button][aria-label="${name}"]')`
  const timeToOpenTab = async (name: string, shown: string) => {
    const page = await newPage(sandbox.url)
    await page.goto(`${sandbox.url}/main/profile/edit-mode`)
    await page.getByRole('button', { name, exact: true }).waitFor()
    await page.waitForLoadState('networkidle')
    return timed(page, `${button(name)}.click()`, button(shown))
  }
  const times = await inTurn(
    () => timeToOpenTab('Style', 'Rose Garden'),
    () => timeToOpenTab('Sections', 'Portfolio'),
  )
  printRatio('Opening the style tab of the editor, against its sections tab', times)
  await sandbox.close()
}

async function benchLineChart() {
  const sandbox = await openSandbox({ seed: 'studio', webRoot })
  await fillMonth(sandbox, 10_000, startOfMonth(addDays(new Date(), -700)), 730)
  const page = await newPage(sandbox.url)
  await page.goto(`${sandbox.url}/main/dashboard/analytics`)
  await page.waitForFunction(hasText('#1 value'))
  const { x, y, width, height } = await page
    .getByRole('img', { name: /^Amount made/ })
    .boundingBox()
    .then(box => box ?? Promise.reject(new Error('There is no line chart.')))
  await printLongestTask('while a finger moves over the line chart', page, async () => {
    const touch = await touchesOf(page)
    const across = (part: number) => ({ x: x + width * part, y: y + height / 2 })
    await touch('touchStart', across(0.1))
    for (let step = 10; step <= 90; step++) await touch('touchMove', across(step / 100))
    await touch('touchEnd')
  })
  await sandbox.close()
}

/** The browser only reports tasks of more than 50 ms. */
async function printLongestTask(name: string, page: Page, act: () => Promise<unknown>) {
  await page.waitForLoadState('networkidle')
  await page.evaluate(`window.tasks = [50]; new PerformanceObserver(list =>
    tasks.push(...list.getEntries().map(({ duration }) => duration))).observe({ type: 'longtask' })`)
  await act()
  await page.waitForTimeout(500)
  const tasks = await page.evaluate<number[]>('tasks')
  const long = tasks.filter(duration => duration > 100).length
  console.log(`Longest task ${name}: at most ${Math.max(...tasks).toFixed()} ms, ${long} over 100`)
  await page.context().close()
}

async function benchSizes() {
  const output = join(scratch, 'android')
  await exportApp('android', join(import.meta.dirname, '..'), output)
  const filesIn = (folder: string, ending: string) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(name => name.endsWith(ending))
      .map(name => readFileSync(join(folder, name)))
  const megabytes = (files: Buffer[]) =>
    `${(files.reduce((sum, file) => sum + file.length, 0) / 1e6).toFixed(2)} MB`
  const scripts = filesIn(webRoot, '.js')
  console.log(
    `Scripts for the browser: ${megabytes(scripts.map(file => gzipSync(file)))} compressed, ${megabytes(scripts)} in all`,
  )
  console.log(`Byte code for Android: ${megabytes(filesIn(output, '.hbc'))}`)
}

/** An Expo app with one word on its only screen, built like ours. */
async function buildEmptyApp(): Promise<string> {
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
    // Otherwise Metro's cache would still hold the routes of the last run's folder.
    'metro.config.js': `const { getDefaultConfig } = require('expo/metro-config')
      module.exports = { ...getDefaultConfig(__dirname), cacheVersion: __dirname }`,
    'routes/index.js': `import { Text } from 'react-native'\nexport default () => <Text>Empty</Text>`,
  }
  mkdirSync(join(project, 'routes'), { recursive: true })
  symlinkSync(join(import.meta.dirname, '../node_modules'), join(project, 'node_modules'))
  for (const [name, content] of Object.entries(files)) writeFileSync(join(project, name), content)
  await exportApp('web', project, output)
  return output
}

/** A phone is far from its server, so every request that has to wait for another costs her a round trip. */
const latencyMs = 80

/** A page for a signed-in user, in a browser that has never seen the app. */
async function newPage(url: string) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true })
  await context.request.post(`${url}/sandbox/session`, { data: { email: demonstrationEmail } })
  const page = await context.newPage()
  const network = await context.newCDPSession(page)
  await network.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: latencyMs,
    downloadThroughput: -1,
    uploadThroughput: -1,
  })
  return page
}

// Code that runs in the page is written as text, because tsx adds a helper to functions that the page doesn't have.

/** The condition that this text is on the page. */
function hasText(text: string) {
  return `document.body?.innerText.includes(${JSON.stringify(text)})`
}

/** Checks every frame that is drawn, and gives the time of the first in which the condition holds. */
const untilShown = (condition: string) => `new Promise(resolve => requestAnimationFrame(function look() {
  if (${condition}) resolve(performance.now())
  else requestAnimationFrame(look)
}))`

/** Milliseconds from opening the page until the condition holds. */
async function timeToStart(url: string, condition: string): Promise<number> {
  const page = await newPage(url)
  await page.addInitScript(`window.shownAt = ${untilShown(condition)}`)
  await page.goto(url)
  const ms = await page.evaluate<number>('window.shownAt')
  await page.context().close()
  return ms
}

/** Milliseconds from leaving another screen of the running app until the condition holds. */
async function timeToOpen(url: string, path: string, condition: string, from = '/parts'): Promise<number> {
  const page = await newPage(url)
  await page.goto(url + from)
  await page.getByRole('heading').first().waitFor()
  await page.waitForLoadState('networkidle')
  return timed(page, opening(path), condition)
}

/** Opens another screen of the running app, as a link in it does. */
const opening = (path: string) =>
  `history.pushState(null, '', ${JSON.stringify(path)}); dispatchEvent(new PopStateEvent('popstate'))`

const goTo = (page: Page, path: string) => page.evaluate(opening(path))

/** Milliseconds from an action in the running app until the condition holds. */
async function timed(page: Page, action: string, condition: string): Promise<number> {
  const ms = await page.evaluate<number>(`(async () => {
    const start = performance.now()
    ${action}
    return (await ${untilShown(condition)}) - start
  })()`)
  await page.context().close()
  return ms
}

/** Her schedule on the first of this month, once everything has loaded. */
async function openSchedule(url: string): Promise<Page> {
  const page = await newPage(url)
  const day = startOfMonth(new Date())
  await page.goto(`${url}/main/to-do?focusDate=${formatDateForDB(day)}&focusTime=08:00:00`)
  // Until it shows that day, the appointments are those of today.
  await page.getByRole('heading', { name: format(day, 'EEEE, MMMM d') }).waitFor()
  await page.waitForFunction(firstAppointment)
  await page.waitForLoadState('networkidle')
  return page
}

/** The editor of her page, where she has just hidden a section. */
async function hideLinks(url: string): Promise<Page> {
  const page = await newPage(url)
  await page.goto(`${url}/main/profile/edit-mode`)
  for (const name of ['Sections', 'Links']) await page.getByRole('button', { name, exact: true }).click()
  await page.getByRole('switch', { name: 'Show Links' }).click()
  await page.getByRole('button', { name: 'Done' }).click()
  await page.getByRole('button', { name: 'Undo' }).waitFor()
  await page.waitForLoadState('networkidle')
  return page
}

/** The bill of an appointment that isn't paid yet, with everything loaded. */
async function openCheckout(url: string): Promise<Page> {
  const page = await newPage(url)
  await page.goto(`${url}/main/dashboard/appointments`)
  await page.waitForFunction(firstCard)
  await page.evaluate(`${firstCard}.click()`)
  await page.waitForURL(/appointmentId=/)
  await page.goto(`${url}/main/payment/appointment-pay${new URL(page.url()).search}`)
  await page.getByRole('button', { name: 'Add Charge' }).waitFor()
  await page.waitForLoadState('networkidle')
  return page
}

/** Milliseconds from the end of a swipe until the next week has settled and the one after it is drawn, too. */
async function timeToSwipe(url: string): Promise<number> {
  const page = await newPage(url)
  await page.goto(`${url}/main/to-do`)
  await page.getByRole('button', { name: 'Views and settings' }).click()
  await page.getByText('Week View').click()
  const sundayIn = (weeks: number) =>
    `[aria-label="${format(addWeeks(startOfWeek(new Date()), weeks), 'EEEE, MMMM d')}"]`
  await page.locator(sundayIn(1)).waitFor({ state: 'attached' })
  await page.waitForLoadState('networkidle')

  const isThere = `document.querySelector('${sundayIn(1)}:not([aria-hidden=true] *)') &&
    document.querySelector('${sundayIn(2)}')`
  await page.evaluate(`void (window.swipe = (async () => {
    const start = await new Promise(resolve =>
      document.addEventListener('touchend', () => resolve(performance.now()), { once: true }))
    return (await ${untilShown(isThere)}) - start
  })())`)
  const touch = await touchesOf(page)
  await touch('touchStart', { x: 340, y: 500 })
  for (let x = 320; x >= 80; x -= 20) await touch('touchMove', { x, y: 500 })
  await touch('touchEnd')
  const ms = await page.evaluate<number>('window.swipe')
  await page.context().close()
  return ms
}

async function touchesOf(page: Page) {
  const session = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
}

/** Prints what the app reads from the data service after an action, until it is idle again. */
async function printReads(name: string, page: Page, act: (page: Page) => Promise<unknown>) {
  const reads: string[] = []
  page.on('request', request => {
    const source = /\/rest\/v1\/(?:rpc\/)?(\w+)/.exec(request.url())?.[1]
    const isRead = ['GET', 'HEAD'].includes(request.method()) || source?.startsWith('fetch_')
    if (source && isRead) reads.push(source)
  })
  await act(page)
  await page.waitForLoadState('networkidle')
  await page.context().close()
  console.log(`Reads of the data service ${name}: ${reads.length} (${reads.join(', ')})`)
}

/** Replaces her appointments with this many, spread evenly over a month or so. The first is today. */
async function fillMonth(
  { server }: Sandbox,
  size: number,
  first = startOfMonth(new Date()),
  days = getDaysInMonth(first),
) {
  const { data: link } = await server
    .from('client_beautician')
    .select('user_id, client')
    .limit(1)
    .single()
    .throwOnError()
  await server.from('appointments').delete().eq('user_id', link.user_id).throwOnError()
  const passed = differenceInCalendarDays(new Date(), first)
  const rows = Array.from({ length: size }, (_, n) => {
    const start = addMinutes(addDays(first, (passed + n) % days), Math.floor(n / days) * 10)
    return {
      ...link,
      type: 'Service',
      confirmed: true,
      date: formatDateForDB(start),
      start_time: formatTimeForDB(start),
      end_time: formatTimeForDB(addMinutes(start, 10)),
    }
  })
  for (let start = 0; start < size; start += 500) {
    await server
      .from('appointments')
      .insert(rows.slice(start, start + 500))
      .throwOnError()
  }
}

/** Fills the days around today with this many appointments, each with a service and a payment. */
async function fillInbox(sandbox: Sandbox, size: number) {
  await fillMonth(sandbox, size, startOfMonth(addDays(new Date(), -365)), 730)
  const { server } = sandbox
  const { data: services } = await server.from('services').select('user_id, service_id').throwOnError()
  for (let start = 0; start < size; start += 1_000) {
    const { data: page } = await server
      .from('appointments')
      .select('appointment_id')
      .order('appointment_id')
      .range(start, start + 999)
      .throwOnError()
    const lines = page.map(({ appointment_id }, place) => ({
      appointment_id,
      service_id: services[place % services.length]?.service_id,
    }))
    const payments = page.map(({ appointment_id }) => ({
      appointment_id,
      user_id: services[0]?.user_id ?? '',
      amount: 2_000,
      paid: true,
    }))
    await server.from('appointment_services').insert(lines).throwOnError()
    await server.from('payments').insert(payments).throwOnError()
  }
}

/** Fills her book up to this many clients. */
async function fillBook({ server }: Sandbox, size: number) {
  const { data: book } = await server.from('client_beautician').select('user_id').throwOnError()
  const user_id = book[0]?.user_id ?? ''
  const people = Array.from({ length: size - book.length }, (_, n) => ({
    phone_number: `1212${5_000_000 + n}`,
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

/** Replaces her payments with this many. The latest one can be told apart from the others. */
async function fillPayments({ server }: Sandbox, size: number) {
  const { data: visits } = await server
    .from('appointments')
    .select('user_id, appointment_id, client_id:client')
    .throwOnError()
  await server.from('payments').delete().not('id', 'is', null).throwOnError()
  const now = Date.now()
  const rows = Array.from({ length: size }, (_, n) => ({
    ...visits[n % visits.length],
    user_id: visits[0]?.user_id ?? '',
    type: 'appointment',
    amount: n === 0 ? 7777 : 1000 + (n % 5000),
    paid: true,
    updated_at: new Date(now - n * 3_600_000).toISOString(),
  }))
  for (let start = 0; start < size; start += 1_000) {
    await server
      .from('payments')
      .insert(rows.slice(start, start + 1_000))
      .throwOnError()
  }
}

/** Replaces her messages to clients with this many. The latest one can be told apart from the others. */
async function fillLog({ server }: Sandbox, size: number) {
  const { data: her } = await server.from('sms_settings').select('user_id').single().throwOnError()
  await server.from('notification_delivery_logs').delete().eq('user_id', her.user_id).throwOnError()
  const now = Date.now()
  const rows = Array.from({ length: size }, (_, n) => ({
    ...her,
    status: 'sent',
    notification_type: 'appointment_confirmation',
    recipient: n === 0 ? 'latest@example.com' : 'ana@example.com',
    created_at: new Date(now - n * 60_000).toISOString(),
  }))
  for (let start = 0; start < size; start += 1_000) {
    await server
      .from('notification_delivery_logs')
      .insert(rows.slice(start, start + 1_000))
      .throwOnError()
  }
}

async function fillNews({ server }: Sandbox, size: number) {
  await server.from('news_items').delete().gt('id', 0).throwOnError()
  const rows = Array.from({ length: size }, (_, n) => ({
    title: n === size - 1 ? 'Oldest news' : `News ${n}`,
    body: '# What is new\nA line about it.\n\n- One\n- Two\n\n'.repeat(10),
    published_at: new Date(Date.now() - n * 60_000).toISOString(),
  }))
  await server.from('news_items').insert(rows).throwOnError()
}

/** Fills her menu up to this many services. */
async function fillMenu({ server }: Sandbox, size: number) {
  const { data: services } = await server.from('services').select('user_id, menu_id').throwOnError()
  const [like] = services
  const added = Array.from({ length: Math.max(0, size - services.length) }, (_, n) => ({
    ...like,
    user_id: like?.user_id ?? '',
    name: `Service ${n}`,
  }))
  await server.from('services').insert(added).throwOnError()
}

async function fillPortfolio({ server }: Sandbox, size: number) {
  const { data: photos } = await server
    .from('portfolio_images')
    .select('user_id, image_url, created_at')
    .throwOnError()
  // Each has an address of its own, as if it were another file.
  const added = Array.from({ length: size - photos.length }, (_, n) => {
    const like = photos[n % photos.length]
    return { ...like, user_id: like?.user_id ?? '', image_url: `${like?.image_url}?copy=${n}` }
  })
  await server.from('portfolio_images').insert(added).throwOnError()
}

async function storeTemplate({ server }: Sandbox, template_id: string) {
  const { data: services } = await server.from('services').select('user_id').throwOnError()
  const user_id = services[0]?.user_id ?? ''
  await server.from('templates').upsert({ user_id, template_id }, { onConflict: 'user_id' }).throwOnError()
}

const benches = [
  { name: 'start', run: benchStart },
  { name: 'saves', run: benchSaves },
  ...growths.map(growth => ({ name: growth.name, run: () => benchGrowth(growth) })),
  { name: 'search', run: benchSearch },
  { name: 'months', run: benchMonths },
  { name: 'looks', run: benchLooks },
  { name: 'lists', run: benchLists },
  { name: 'tabs of the editor', run: benchTabs },
  { name: 'line chart', run: benchLineChart },
  { name: 'sizes', run: benchSizes },
]

await buildWeb()
const [wanted = ''] = process.argv.slice(2)
for (const { name, run } of benches) if (name.includes(wanted)) await run()
await browser.close()
rmSync(scratch, { recursive: true })
