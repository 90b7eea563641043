// What she waits for, one line for each. Machines differ and are noisy, so everything is a ratio within one run.
import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { demonstrationEmail } from '../sandbox/seeds/studio'
import { startSandbox } from '../sandbox/server'
import { findChromium } from '../tests/e2e/chromium'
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

/** Milliseconds from opening the page, by a browser that has never seen it, until the text is there. */
async function timeToText(url: string, text: string): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await context.request.post(`${url}/sandbox/session`, { data: { email: demonstrationEmail } })
  const page = await context.newPage()
  // As text, since tsx adds a helper to functions that the page doesn't have.
  await page.addInitScript(`requestAnimationFrame(function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) window.shownAt = performance.now()
    else requestAnimationFrame(look)
  })`)
  await page.goto(url)
  const shownAt = await page.waitForFunction('window.shownAt')
  const ms = Number(await shownAt.jsonValue())
  await context.close()
  return ms
}

async function benchStart() {
  buildWeb()
  const [app, empty] = await Promise.all([serve('app', webRoot), serve('none', buildEmptyApp())])
  const times = { app: [] as number[], empty: [] as number[] }
  for (let run = 0; run < 9; run++) {
    times.app.push(await timeToText(app.url, "This screen doesn't exist."))
    times.empty.push(await timeToText(empty.url, 'Empty'))
  }
  await Promise.all([app.stop(), empty.stop()])
  const [ours, theirs] = [median(times.app), median(times.empty)]
  console.log(
    `Time to the first screen: ${(ours / theirs).toFixed(2)} times that of an empty app (${ours.toFixed()} against ${theirs.toFixed()} ms)`,
  )
}

await benchStart()
await browser.close()
rmSync(scratch, { recursive: true })
