/*
 * Drives the page editor in a browser and checks what becomes of her changes: kept, undone, saved,
 * refused or discarded. Tests go in by `openDesign` or the editor's address and change the draft
 * through the tabs at the side, often with `hide` and `drag`. They then read the outcome in three
 * places: the section names on the page (`tabsOf`), the rows on the server (`storedDesigns`), and
 * the page clients open. A tab is closed with Done before Save is pressed, so a change passes from
 * the tab to the draft and from there to the server.
 */
import type { Locator, Page, Route } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { drag, expectOrder } from './drag-steps'
import { answer, button } from './menu-steps'
import { expect, loseAnswer, openInApp, pushTo, test } from './test'

const editor = '/main/profile/edit-mode'

/**
 * Waiting for Sections tells that the editor has taken over from the profile, so the next step
 * cannot press a button of the page being left.
 */
const openDesign = async (page: Page) => {
  await button(page, 'Design').click()
  await expect(button(page, 'Sections')).toBeVisible()
}

/** A tile beside the page, which is also the name of a section on it. */
const tile = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}(, hidden)?$`) })

/**
 * Expects a section that is on show, since the press flips the switch. It leaves the Sections tab
 * open with the tile chosen, so callers press Done before they save, or go on to use the same
 * switch and tiles.
 */
const hide = async (page: Page, name: string) => {
  await button(page, 'Sections').click()
  await tile(page, name).click()
  await page.getByRole('switch', { name: `Show ${name}` }).click()
  await expect(page.getByText('Hidden', { exact: true })).toBeVisible()
}

/** The names above the sections, in the order of the page. */
const tabsOf = (page: Page) =>
  page
    .getByRole('tablist')
    .filter({ has: page.getByRole('tab', { name: 'Pricing' }) })
    .last()
    .getByRole('tab')
    .evaluateAll(tabs => tabs.map(tab => tab.ariaLabel))

/**
 * Returns all rows of the table. Comparing them with a list of one element therefore also proves
 * that saving added no second row.
 */
const storedDesigns = async (server: ServerClient) =>
  (await server.from('templates').select().throwOnError()).data

const question = (page: Page) => page.getByRole('alertdialog', { name: 'Discard Changes?' })

test('clients see a section hidden and another one moved once she has saved', async ({ openApp }) => {
  const page = await openApp('/main/profile')
  const shownToClients = async () => {
    // A fresh window reads the stored page again, so nothing of the open draft can be mistaken for
    // what clients get.
    const other = await page.context().newPage()
    await other.goto('/site/mayalinden')
    // `evaluateAll` does not wait for elements and would give an empty list on a page that is
    // still loading.
    await expect(other.getByRole('tab', { name: 'About' })).toBeVisible()
    const tabs = await tabsOf(other)
    await other.close()
    return tabs
  }
  await openDesign(page)
  await hide(page, 'Links')
  await drag(page, tile(page, 'About'), tile(page, 'Portfolio'))
  // From Portfolio, Links, Pricing, About, hiding Links leaves three names, and dropping About on
  // Portfolio puts it first.
  await expect.poll(() => tabsOf(page)).toEqual(['About', 'Portfolio', 'Pricing'])
  await button(page, 'Done').click()
  // Done has closed the tab, but nothing is saved yet, so clients still get all four sections in
  // the old order.
  expect(await shownToClients()).toEqual(['Portfolio', 'Links', 'Pricing', 'About'])

  await button(page, 'Save').click()
  await expect(page.getByText('✨ Saved!')).toHaveCount(1)
  await expect(button(page, 'Design')).toBeVisible()
  expect(await shownToClients()).toEqual(['About', 'Portfolio', 'Pricing'])
  // After a reload the order can no longer come from the editor's memory.
  await page.reload()
  await expect.poll(() => tabsOf(page)).toEqual(['About', 'Portfolio', 'Pricing'])
})

test('a section hidden in one window stays hidden when she saves new colours in another', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/profile')
  await openDesign(page)
  // The second window opens once the first is already in the editor. The first thus holds a design
  // in which Links is still shown.
  const other = await page.context().newPage()
  await other.goto('/main/profile')
  await openDesign(other)
  await hide(other, 'Links')
  await button(other, 'Done').click()
  await button(other, 'Save').click()
  await expect(button(other, 'Design')).toBeVisible()

  await page.bringToFront()
  await button(page, 'Style').click()
  await button(page, 'Solid').click()
  await button(page, 'Done').click()
  await button(page, 'Save').click()
  await expect(button(page, 'Design')).toBeVisible()
  // The later save comes from the window that knows nothing of the hidden section. Writing its
  // whole design would set `show_links` back to true, so this row proves that the older change
  // outlives the newer one.
  expect(await storedDesigns(server)).toMatchObject([
    { show_links: false, wallpaper_config: { type: 'solid' } },
  ])
})

test('nothing can be changed before her design has been read, and a failed save keeps it all', async ({
  openApp,
  server,
  page,
}) => {
  // The clock has to be replaced before the app loads, or the app would keep the real time and
  // could not be moved forward.
  await page.clock.install()
  await openApp('/main/profile')
  await expect(button(page, 'Design')).toBeVisible()
  const [stored] = await storedDesigns(server)
  // The app goes by what it has read in the last ten seconds.
  await page.clock.fastForward(15_000)
  // The handler looks at this flag on each request, so setting it to false later repairs the
  // connection without removing the route.
  let isDown = true
  await page.route('**/rest/v1/users*', route => (isDown ? route.abort() : route.fallback()))
  await button(page, 'Design').click()
  await expect(page.getByText(/could not be loaded/)).toBeVisible()
  await expect(button(page, 'Save')).toBeDisabled()
  await expect(button(page, 'Sections')).toBeHidden()
  expect(await storedDesigns(server)).toEqual([stored])
  isDown = false
  await button(page, 'Try again').click()

  await hide(page, 'Links')
  await button(page, 'Done').click()
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { message: 'Busy' } })
  // With `times: 1` the refusal is used up by the first save, and later ones get past this route.
  await page.route('**/rest/v1/templates*', refuse, { times: 1 })
  await button(page, 'Save').click()
  await answer(page, 'Save failed', 'Something went wrong while saving. Please try again.')
  expect(await storedDesigns(server)).toEqual([stored])
  await loseAnswer(page, '/rest/v1/templates')
  await button(page, 'Save').click()
  await answer(page, 'Save failed')
  // Undo being enabled and Links still missing show that two failed saves have left the draft as
  // it was, ready for a third attempt.
  await expect(button(page, 'Undo')).toBeEnabled()
  await expect.poll(() => tabsOf(page)).toEqual(['Portfolio', 'Pricing', 'About'])
  await button(page, 'Save').click()
  await expect(page.getByText('✨ Saved!')).toHaveCount(1)
  // The colour scheme must equal the one read at the start: hiding a section may not change other
  // parts of the design.
  expect(await storedDesigns(server)).toMatchObject([
    { color_scheme_id: stored?.color_scheme_id, show_links: false, show_about: true },
  ])
})

test('she is asked before unsaved changes get lost, whichever way she leaves', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/profile')
  const push = await pushTo(page, server)
  const all = ['Portfolio', 'Links', 'Pricing', 'About']
  const withoutLinks = ['Portfolio', 'Pricing', 'About']
  await openDesign(page)
  // Nothing has been changed yet, so Back leaves without asking. A dialog here would keep the
  // Design button from being pressed.
  await page.goBack()
  await openDesign(page)
  await hide(page, 'Links')

  // In a tab, Back is that tab's close button.
  await page.goBack()
  await button(page, 'Discard Changes').click()
  await expect.poll(() => tabsOf(page)).toEqual(all)
  // Discarding a tab's changes is itself a step that can be undone: the page goes from three names
  // to four, and Undo brings back the three.
  await button(page, 'Undo').click()
  await expect.poll(() => tabsOf(page)).toEqual(withoutLinks)

  const pressNotification = async () => {
    await push({ title: 'Paid', body: '$90', data: { screen: '/main/(tabs)/payments' } })
    await page.locator('[data-notification]').click()
  }
  // Back comes first and last. The second time shows that staying in the editor after other
  // attempts has not used up the guard on the browser's history.
  const ways = [
    () => page.goBack(),
    () => button(page, 'Close').click(),
    pressNotification,
    () => page.goBack(),
  ]
  for (const leave of ways) {
    await leave()
    await button(page, 'Continue Editing').click()
    // The dialog has to be gone before the next way is tried, or its button could be taken for
    // that of the next question.
    await expect(question(page)).toBeHidden()
    await expect(page).toHaveURL(editor)
    expect(await tabsOf(page)).toEqual(withoutLinks)
  }

  // The question comes up over the editor, not under what lies above it.
  await openInApp(page, '/main/dashboard/notifications')
  await pressNotification()
  await button(page, 'Discard Changes').click()
  // The group `(tabs)` in the pushed route does not appear in the address.
  await expect(page).toHaveURL('/main/payments')
  await page.getByRole('tab', { name: 'Profile' }).click()
  await expect.poll(() => tabsOf(page)).toEqual(all)
})

test('after a reload, the editor closes to her page', async ({ openApp }) => {
  const page = await openApp(editor)
  await hide(page, 'Links')
  await page.reload()
  // The hidden section was never saved and is lost with the reload, so Close asks nothing. The
  // editor was opened by its address, so there is no earlier profile screen to return to.
  await button(page, 'Close').click()
  await expect(button(page, 'Design')).toBeVisible()
  await expect(page).toHaveURL('/main/profile')
})

test('links stay where she drops them on the smaller page, unless that is refused', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/profile')
  const { user_id } = (await server.from('links').select('user_id').limit(1).single().throwOnError()).data
  await server.from('links').delete().eq('section', 'product').throwOnError()
  const names = ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven']
  // `order_index` is the place in the list, from 0 for One to 6 for Seven, so the starting order
  // is known exactly.
  const rows = names.map((name, order_index) => ({ user_id, name, url: '', section: 'product', order_index }))
  await server.from('links').insert(rows).throwOnError()
  const stored = async () =>
    (
      await server.from('links').select('name').eq('section', 'product').order('order_index').throwOnError()
    ).data.map(({ name }) => name)
  await page.reload()
  await openDesign(page)
  await button(page, 'Sections').click()
  await tile(page, 'Links').click()
  await expect(page.getByText('Seven').filter({ visible: true })).toBeInViewport()
  // A drag goes by places on the screen, so the page gets half a second to settle first.
  await page.waitForTimeout(500)

  await drag(page, 'One', 'Six')
  await drag(page, 'Seven', 'Two')
  // Dropping One on Six gives Two, Three, Four, Five, Six, One, Seven. Dropping Seven on Two then
  // moves it to the front.
  const dropped = ['Seven', 'Two', 'Three', 'Four', 'Five', 'Six', 'One']
  await expectOrder(page, ...dropped)
  await expect.poll(stored).toEqual(dropped)

  const failure = { path: '/rest/v1/rpc/set_menu_order', status: 500, body: { message: 'Busy' } }
  // Asks the sandbox to fail the coming reorder. The drag below must then be taken back on the
  // page and leave the stored order alone.
  await page.request.post('/sandbox/next', { data: failure, failOnStatusCode: true })
  await drag(page, 'One', 'Four')
  await answer(page, 'Unable to reorder links.')
  await expectOrder(page, ...dropped)
  expect(await stored()).toEqual(dropped)
})

test('pill, name and section agree while she hides and moves the one on show', async ({ openApp }) => {
  const page = await openApp('/main/profile')
  // Checks that the content is in view, that the tab called `name` is the selected one, and that
  // the pill is centred on it to within a pixel.
  const expectOnShow = async (name: string, content: Locator) => {
    await expect(content.filter({ visible: true })).toBeInViewport()
    const middleOf = async (part: Locator) => {
      const box = await part.filter({ visible: true }).boundingBox()
      // NaN is never less than 1, so a part without a box makes the poll try again instead of
      // passing.
      return box ? box.x + box.width / 2 : Number.NaN
    }
    const distance = async () => {
      const tab = page.getByRole('tab', { name, selected: true })
      return Math.abs((await middleOf(page.getByTestId('pill'))) - (await middleOf(tab)))
    }
    await expect.poll(distance).toBeLessThan(1)
  }
  const photo = button(page, 'Copper season')
  const service = page.getByText('Bang Trim')
  await openDesign(page)
  await hide(page, 'Pricing')
  // With Pricing hidden while it was on show, the page has to fall back on another section, here
  // Portfolio.
  await expectOnShow('Portfolio', photo)
  await page.getByRole('switch', { name: 'Show Pricing' }).click()
  await expectOnShow('Pricing', service)
  await drag(page, tile(page, 'Pricing'), tile(page, 'Portfolio'))
  await expect.poll(() => tabsOf(page)).toEqual(['Pricing', 'Portfolio', 'Links', 'About'])
  await expectOnShow('Pricing', service)
  await tile(page, 'About').click()
  await expectOnShow('About', page.getByText('About Me'))
})

test('the Tab key leaves the bar of an open tab where it is', async ({ openApp }) => {
  const page = await openApp(editor)
  await button(page, 'Style').click()
  await expect(button(page, 'Done')).toBeInViewport()
  // Browsers scroll a newly focused element into view. Both the focused element and Done have to
  // be visible afterwards, so that scrolling may not push the bar away.
  await page.keyboard.press('Tab')
  await expect(page.locator(':focus')).toBeInViewport()
  await expect(button(page, 'Done')).toBeInViewport()
})

test('a prompt on the page leads to its screen, and back to the unsaved design', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/profile')
  // The prompt for a first link needs an empty list. The filter matches all rows whose id is not
  // 0.
  await server.from('links').delete().neq('id', 0).throwOnError()
  await page.reload()
  await openDesign(page)
  await hide(page, 'Portfolio')
  await button(page, 'Done').click()
  await page.getByRole('tab', { name: 'Links' }).filter({ visible: true }).click()
  await button(page, 'Add your first link').click()
  await button(page, 'Add a link').click()
  await page.getByRole('radio', { name: 'My Links' }).click()
  await page.getByRole('textbox', { name: 'Link title' }).fill('Gift cards')
  await page.getByRole('textbox', { name: 'Link URL' }).fill('gifts.example')
  await button(page, 'Done').click()
  await expect(button(page, 'Edit Gift cards')).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(editor)
  await expect(page.getByRole('link', { name: 'Gift cards' }).filter({ visible: true })).toBeInViewport()
  // Portfolio is still hidden although it was never saved, and the new link is there, so the draft
  // has outlived the visit to the other screen.
  expect(await tabsOf(page)).toEqual(['Links', 'Pricing', 'About'])
  await expect(button(page, 'Undo')).toBeEnabled()
})
