/*
 * Drives the portfolio screen in a browser and checks the outcome in three places: what the screen
 * shows, the rows of portfolio_images, and whether the stored files still answer with 200. The
 * test photos are drawn inside the page and handed over through the file chooser. watchUploads
 * notes where they will be readable, and statuses asks for them there later; it hears only
 * requests made after its call, so it has to run before the photos are picked. The tests hold,
 * lose or fail single requests at chosen moments, mostly with routes or queued failures that are
 * set up before the step that sends them.
 */
import type { Page, Route } from '@playwright/test'
import { answer, failNext } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const portfolio = '/main/dashboard/customize-profile/portfolio'

/**
 * Uploads match, but reads of public photos do not, as their path has "public/" between "object/"
 * and "portfolios/". Holding or aborting these requests therefore leaves the photos on screen
 * alone.
 */
const files = '**/storage/v1/object/portfolios/**'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })

/** A photo as a camera makes it, with the place where it was taken. */
const photo = (page: Page, name: string, width: number, height: number) =>
  page
    .evaluate(
      async ([width, height]) => {
        const canvas = new OffscreenCanvas(width, height)
        canvas.getContext('2d')?.fillRect(0, 0, width, height / 2)
        const blob = await canvas.convertToBlob({ type: 'image/jpeg' })
        // The bytes cross from the page to Node as a plain array of numbers, since a Blob cannot
        // be handed over by evaluate.
        return [...new Uint8Array(await blob.arrayBuffer())]
      },
      [width, height] as const,
    )
    .then(bytes => {
      const place = Buffer.from('Exif\0\0GPS: 37.7599 N')
      // The length field of a JPEG segment counts its own two bytes but not the marker: the text
      // has 20 bytes, so 22 is written. The high byte is fixed at 0, so the text must stay below
      // 254 bytes.
      const segment = Buffer.concat([Buffer.from([0xff, 0xe1, 0, place.length + 2]), place])
      // The first two bytes are the mark with which a JPEG starts; the segment has to follow it
      // directly, before the rest of the picture.
      const buffer = Buffer.concat([Buffer.from(bytes.slice(0, 2)), segment, Buffer.from(bytes.slice(2))])
      return { name, mimeType: 'image/jpeg', buffer }
    })

async function pick(page: Page, ...photos: [width: number, height: number][]) {
  // Promise.all returns the files in the order of the arguments, whichever is drawn first. The
  // tests on order rely on that.
  const files = await Promise.all(
    photos.map(([width, height], place) => photo(page, `${place}.jpg`, width, height)),
  )
  // The wait begins before the click, since a chooser that opens earlier than the wait would be
  // missed.
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Upload from camera roll').click()
  await (await chooser).setFiles(files)
}

/** The addresses of all photos that are stored from now on. */
function watchUploads(page: Page): string[] {
  // The caller gets this very array, and it goes on growing with each upload. Read it when its
  // content is needed, not when the watching starts.
  const stored: string[] = []
  page.on('request', request => {
    // An upload to /storage/v1/object/portfolios/a.jpg is noted as
    // /storage/v1/object/public/portfolios/a.jpg.
    const file = /\/storage\/v1\/object\/(portfolios\/.+)$/.exec(request.url())?.[1]
    // An address is noted when the request leaves, not when it is answered, so uploads that fail
    // on the way back are included.
    if (file && request.method() !== 'DELETE') stored.push(`/storage/v1/object/public/${file}`)
  })
  return stored
}

/**
 * page.request does not pass through the handlers of page.route, so a held or aborted upload route
 * cannot distort these answers. The statuses come in the order of the addresses.
 */
const statuses = (page: Page, addresses: string[]) =>
  Promise.all(addresses.map(async address => (await page.request.get(address)).status()))

test('three photos keep their order, are shrunk, and stand on her page once though the answer was lost', async ({
  openApp,
  server,
}) => {
  const page = await openApp(portfolio)
  await button(page, 'Add an image').click()
  await pick(page, [4000, 3000], [300, 200], [200, 300])
  const shown = page.getByRole('dialog').locator('img')
  // Shrinking the large one takes a while on a busy machine.
  await expect(shown).toHaveCount(3, { timeout: 15_000 })
  const sizes = () =>
    shown.evaluateAll(images => images.map(image => (image as HTMLImageElement).naturalWidth))
  // naturalWidth is 0 until an image has loaded, hence the poll. Only the photo 4000 wide is
  // reduced, to 2400; those of 300 and 200 keep their width and their place.
  await expect.poll(sizes).toEqual([2400, 300, 200])
  const first = await shown.first().getAttribute('src')
  // Looks in the stored file itself for the text that the helper put behind the start of the JPEG.
  expect((await (await page.request.get(first ?? '')).body()).includes('GPS')).toBe(false)

  const caption = page.getByRole('textbox', { name: 'Caption (optional)' })
  await caption.fill('Sumer')
  await loseAnswer(page, '/rest/v1/portfolio_images')
  await button(page, 'Done').click()
  await answer(page, 'We got no answer')
  // The caption is corrected between the two attempts, and the spaces around it must not reach the
  // table.
  await caption.fill(' Summer ')
  await button(page, 'Done').click()
  await button(page, 'Change it').click()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(button(page, 'Summer')).toHaveCount(3)
  const { data } = await server
    .from('portfolio_images')
    .select('image_url, caption')
    .order('created_at', { ascending: false })
    .limit(4)
    .throwOnError()
  // The fourth row is the proof against doubles: had the lost attempt left rows of its own, a
  // further Sumer or Summer would stand there instead of an older photo without a caption.
  expect(data.map(({ caption }) => caption)).toEqual(['Summer', 'Summer', 'Summer', null])
  // The rows come newest first, so the photo picked first is the last of the three, at index 2.
  expect(data[2]?.image_url).toBe(first)
})

test('no file stays of photos that she gives up, or whose upload breaks off', async ({ openApp }) => {
  const page = await openApp(portfolio)
  const stored = watchUploads(page)
  let removals = 0
  page.on('response', response => {
    if (response.request().method() === 'DELETE') removals++
  })
  // Both numbers count from the start of the test. The removal has to be answered before the files
  // are asked for, or they could still be there merely because the check came too early.
  const expectNone = async (count: number, afterRemovals: number) => {
    await expect.poll(() => removals).toBe(afterRemovals)
    expect(stored).toHaveLength(count)
    expect(await statuses(page, stored)).not.toContain(200)
  }
  await button(page, 'Add an image').click()
  let uploads = 0
  const loseSecond = async (route: Route) => {
    if (++uploads < 2) return route.fallback()
    // The upload reaches the server, but the page sees a broken connection. The file may thus
    // exist although the app was told that it failed, and it has to be removed as well.
    await route.fetch()
    await route.abort()
  }
  await page.route(files, loseSecond, { times: 2 })
  await pick(page, [30, 20], [20, 30])
  await answer(page, 'Failed to process images')
  await expectNone(2, 1)

  // The sheet is still open after the failure, so photos can be picked again at once.
  await pick(page, [30, 20])
  await expect(page.getByRole('img', { name: 'Photo 1 of 1' })).toBeVisible()
  await page.keyboard.press('Escape')
  await button(page, 'Add an image').click()
  await expect(page.getByText('Here is where you left off.')).toBeVisible()
  // Escape only closes the sheet and keeps the photo. The first two addresses belong to the failed
  // attempt and are skipped; Cancel below is what removes the third.
  expect(await statuses(page, stored.slice(2))).toEqual([200])
  await button(page, 'Cancel').click()
  await expectNone(3, 2)

  await button(page, 'Add an image').click()
  const closeFirst = async (route: Route) => {
    // Cancels while the first upload is held, and lets it go on only when the sheet has closed.
    // The file arrives after she has given it up.
    await button(page, 'Cancel').click()
    await expect(page.getByRole('dialog')).toBeHidden()
    await route.fallback()
  }
  await page.route(files, closeFirst, { times: 1 })
  await pick(page, [30, 20], [20, 30])
  await expect(page.getByRole('dialog')).toBeHidden()
  // Two photos were picked, yet the total rises only from three to four: the second is not sent
  // once the sheet is cancelled.
  await expectNone(4, 3)
  await button(page, 'Add an image').click()
  await expect(button(page, 'Upload from camera roll')).toBeVisible()
})

for (const isQuick of [true, false]) {
  test(`a photo is there when she closed the sheet during its upload, and opens it ${isQuick ? 'before' : 'after'} the end`, async ({
    openApp,
    allAnswered,
  }) => {
    const page = await openApp(portfolio)
    const stored = watchUploads(page)
    let goOn = () => {}
    // The function given to Promise runs at once, so goOn already releases the upload when the
    // route below is set.
    const opened = new Promise<void>(resolve => (goOn = resolve))
    await page.route(files, route => opened.then(() => route.fallback()), { times: 1 })
    await button(page, 'Add an image').click()
    await pick(page, [30, 20], [20, 30])
    await expect(button(page, 'Uploading...')).toBeVisible()
    await page.keyboard.press('Escape')
    await expect(page.getByRole('dialog')).toBeHidden()
    // Either the upload ends while the sheet is closed, or the sheet is reopened while it still
    // runs. Both ways must lead to the same two photos.
    if (!isQuick) {
      goOn()
      await allAnswered()
    }
    await button(page, 'Add an image').click()
    if (isQuick) {
      await expect(button(page, 'Uploading...')).toBeVisible()
      goOn()
    }
    await expect(page.getByRole('img', { name: 'Photo 1 of 2' })).toBeVisible()
    expect(await statuses(page, stored)).toEqual([200, 200])
    await button(page, 'Cancel').click()
    // Cancel gives the photos up even though they were uploaded behind a closed sheet. The files
    // may go a little after the click, so this polls.
    await expect.poll(() => statuses(page, stored)).not.toContain(200)
  })
}

test('a photo that does not answer holds up the others for a moment only, and never moves them', async ({
  openApp,
}) => {
  // Starts on another screen, so that the route is in place before the portfolio asks for its
  // photos.
  const page = await openApp('/main/dashboard')
  let answerNow = () => {}
  const late = new Promise<void>(resolve => (answerNow = resolve))
  await page.route('**/curls.jpg', async route => {
    await late
    await route.fallback()
  })
  await page.goto(portfolio)
  const options = page.getByRole('button', { name: /^Options for/ })
  // All eight entries have to appear while one photo is still held back, as answerNow is called
  // only further down.
  await expect(options).toHaveCount(8)
  const places = () => options.evaluateAll(all => all.map(one => one.getBoundingClientRect().top))
  const before = await places()
  answerNow()
  // Nothing announces that a layout did not move, so the late photo gets a fixed time in which it
  // could push the others.
  await page.waitForTimeout(500)
  expect(await places()).toEqual(before)
})

test('a photo keeps its tags while menu and links cannot be read', async ({ openApp, server }) => {
  const page = await openApp('/www/terms')
  const { data: link } = await server
    .from('links')
    .select('id')
    .eq('name', 'Gift cards')
    .single()
    .throwOnError()
  const photo = server.from('portfolio_images').select('id, service_id, link_id, caption')
  // Takes a photo that already has a service; the update below adds a link, so that both tags
  // could be lost.
  const { data: before } = await photo.not('service_id', 'is', null).limit(1).single().throwOnError()
  const read = async () =>
    (
      await server
        .from('portfolio_images')
        .select('service_id, link_id, caption')
        .eq('id', before.id)
        .single()
    ).data
  await server
    .from('portfolio_images')
    .update({ link_id: link.id, caption: 'Mine' })
    .eq('id', before.id)
    .throwOnError()
  // Breaks off reads of links, and those of users whose select names service_sections. [^&]* keeps
  // the search within that one parameter, so other reads of users pass.
  await page.route(/rest\/v1\/(links|users\?select=[^&]*service_sections)/, route => route.abort())
  await page.goto(portfolio)

  // The first round saves the caption unchanged and the second changes it. Neither may touch the
  // tags, although the form could not read what they point to.
  for (const caption of ['Mine', 'Still mine']) {
    await button(page, 'Options for Mine').click()
    await page.getByRole('menuitem', { name: 'Edit' }).click()
    await expect(button(page, 'Tag Service, A service is tagged')).toBeVisible()
    await page.getByRole('textbox', { name: 'Caption (optional)' }).fill(caption)
    await button(page, 'Done').click()
    await expect(page.getByRole('dialog')).toBeHidden()
    expect(await read()).toEqual({ service_id: before.service_id, link_id: link.id, caption })
  }
})

test('deleted photos are gone with their files, and stay if that fails', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard/customize-profile')
  await failNext(page, '/rest/v1/portfolio_images')
  await failNext(page, '/rest/v1/portfolio_images')
  await button(page, /^Portfolio/).click()
  await button(page, 'Try again').click()
  const read = async () =>
    (await server.from('portfolio_images').select('image_url').throwOnError()).data.map(
      ({ image_url }) => image_url,
    )
  const before = await read()
  // Holding the button down for 400 ms starts the selection; from then on the photos are
  // checkboxes.
  await button(page, 'Photo 1').click({ delay: 400 })
  await page.getByRole('checkbox', { name: 'Photo 2' }).click()
  await page.getByRole('checkbox', { name: 'Six weeks of waking up ready' }).click()
  await expect(page.getByRole('heading', { name: '3 selected' })).toBeVisible()

  const askAndConfirm = async () => {
    await button(page, 'Delete').click()
    await expect(page.getByText('Delete 3 images?')).toBeVisible()
    await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click()
  }
  await failNext(page, '/rest/v1/portfolio_images')
  await askAndConfirm()
  await answer(page, 'An error occurred while deleting the selected images.')
  // The question must name three images again, so the selection has to survive the failed attempt.
  await askAndConfirm()
  await expect(page.getByRole('heading', { name: 'Portfolio' })).toBeVisible()
  await expect(page.getByRole('button', { name: /^Options for/ })).toHaveCount(before.length - 3)
  await expect.poll(async () => (await read()).length).toBe(before.length - 3)
  const left = await read()
  // The addresses of the deleted files come from comparing the table before and after, and their
  // files must be gone too.
  const deleted = before.filter(address => !left.includes(address))
  expect(await statuses(page, deleted)).not.toContain(200)
})
