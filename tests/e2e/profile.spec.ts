/*
 * Checks the screens on which she edits her profile, username, links and theme. Most results are
 * read back through recordOf, the record behind the page of her clients, so a test passes only if
 * a change has got that far and not merely to her own screen. Several tests bring about a conflict
 * by order: a second window is opened before the first saves, a username is taken between check
 * and save, or an answer is held or lost. Leaving with unsaved input is tried through the app's
 * own button and through the browser.
 */
import type { Locator, Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { answer, failNext } from './menu-steps'
import { expect, loseAnswer, openInApp, test } from './test'

const hub = '/main/dashboard/customize-profile'

/**
 * Taking a locator as the place allows a search within a dialog, whose buttons may share a name
 * with others on the page. Playwright ignores exact when the name is a regular expression.
 */
const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole('button', { name, exact: true })

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })

/** What her clients get to see. */
const recordOf = async (page: Page, username = 'mayalinden') =>
  (await page.request.get(`/site/${username}.json`)).json()

/**
 * Gives the username to another user behind the app's back.
 */
const take = (server: ServerClient, username: string) =>
  server.from('users').insert({ user_id: 'somebody-else', username }).throwOnError()

test('her name from one window and her bio from another both reach her page, as does a title alone', async ({
  openApp,
}) => {
  const page = await openApp(`${hub}/profile`)
  const other = await page.context().newPage()
  await other.goto(`${hub}/profile`)
  await field(page, 'Full Name').fill('Maya Linden-Ortiz')
  await field(other, 'Bio').fill('Color, and time for coffee.')
  // Both forms were loaded before either was saved, so the second window still holds the old name.
  // If Save wrote every field, it would undo the change of the first.
  for (const window of [page, other]) {
    await button(window, 'Save').click()
    await expect(window).toHaveURL(/\/dashboard$/)
  }
  await page.goto(`${hub}/profile`)
  await field(page, 'Job Title').fill('Colorist')
  await button(page, 'Save').click()
  await expect(page).toHaveURL(/\/dashboard$/)
  expect(await recordOf(page)).toMatchObject({
    full_name: 'Maya Linden-Ortiz',
    bio: 'Color, and time for coffee.',
    professional: { job_title: 'Colorist' },
  })
})

test('a username that was taken after the check stays in the field, and a free one moves her page', async ({
  openApp,
  server,
}) => {
  const page = await openApp(hub)
  await button(page, /^Username/).click()
  const username = field(page, 'Username')
  const share = button(page, 'Share your page')
  await expect(share).toBeEnabled()
  await username.fill('Maya  Studio')
  // The field rewrites what is typed: capitals become small, and the two spaces become one hyphen.
  await expect(username).toHaveValue('maya-studio')
  await expect(share, 'since that may be the page of somebody else').toBeDisabled()
  // The check has to be answered as free before the name is taken. Otherwise the check itself
  // would find it, and the refusal on saving would go untested.
  await page.waitForResponse(/is_username_available/)
  await take(server, 'maya-studio')
  await button(page, 'Save').click()
  await expect(page.getByText('Username is already taken.')).toBeVisible()
  await expect(username).toHaveValue('maya-studio')
  await expect(button(page, 'Save')).toBeDisabled()

  // An underscore is refused with its own message, unlike a space, which is turned into a hyphen.
  await username.fill('maya_color')
  await expect(page.getByText('Username can only contain letters, numbers, and hyphens.')).toBeVisible()
  await username.fill('maya-color')
  await page.waitForResponse(/is_username_available/)
  await button(page, 'Save').click()
  await expect(button(page, /^Username/)).toBeVisible()
  await expect(page.getByRole('alertdialog')).toBeHidden()
  // The old address must stop working once the page has moved to the new one.
  expect((await page.request.get('/site/mayalinden')).status()).toBe(404)
  expect(await recordOf(page, 'maya-color')).toMatchObject({ full_name: 'Maya Linden' })
})

test('Back asks before it drops a new username, also that of the browser', async ({ openApp }) => {
  const page = await openApp(hub)
  await button(page, /^Username/).click()
  await field(page, 'Username').fill('maya-color')
  const question = page.getByRole('alertdialog', { name: 'Unsaved Changes' })
  for (const leave of [
    () => button(page, 'Back').last().click(),
    () => page.goBack({ waitUntil: 'commit' }),
  ]) {
    await leave()
    // Cancel has to restore both the input and the address, since the browser's Back may already
    // have changed the latter.
    await button(question, 'Cancel').click()
    await expect(field(page, 'Username')).toHaveValue('maya-color')
    await expect(page).toHaveURL(/\/username$/)
  }
  await page.goBack({ waitUntil: 'commit' })
  await button(question, 'Discard').click()
  await expect(page).toHaveURL(/\/customize-profile$/)
  await expect(question).toBeHidden()

  // After a reload no screen lies beneath.
  for (const leave of [
    () => button(page, 'Back').last().click(),
    () => page.goBack({ waitUntil: 'commit' }),
  ]) {
    await page.goto(hub)
    await button(page, /^Username/).click()
    // The reload has to happen on the username screen, so its field is awaited first.
    await field(page, 'Username').waitFor()
    await page.reload()
    await field(page, 'Username').fill('maya-color')
    await leave()
    await button(question, 'Discard').click()
    // Discard leads to the dashboard here, not to the hub as above, because the reload has taken
    // away the screen to go back to.
    await expect(page).toHaveURL(/\/dashboard$/)
  }
})

test('the browser’s Forward button asks as well, and the address stays that of the screen', async ({
  openApp,
}) => {
  const page = await openApp(`${hub}/username`)
  await field(page, 'Username').waitFor()
  await openInApp(page, '/main/dashboard/notifications')
  // Going on to another screen and back leaves an entry ahead in the history, without which
  // Forward would do nothing. The username is typed only afterwards.
  await page.goBack()
  await field(page, 'Username').fill('maya-color')
  const question = page.getByRole('alertdialog', { name: 'Unsaved Changes' })
  await page.goForward({ waitUntil: 'commit' })
  await button(question, 'Cancel').click()
  await expect(page).toHaveURL(/\/username$/)
  await expect(field(page, 'Username')).toHaveValue('maya-color')
})

test('while her new username is being saved, nothing looks as if she could still give it up', async ({
  openApp,
}) => {
  const page = await openApp(hub)
  await button(page, /^Username/).click()
  await field(page, 'Username').fill('maya-color')
  // Does nothing until the PATCH arrives, as the real function is put in only then. It must not be
  // called before the save is under way.
  let answerNow = () => {}
  await page.route('**/rest/v1/users*', async route => {
    // Only the write is held; reads of the same table go through, so the screen works as usual.
    if (route.request().method() === 'PATCH') await new Promise<void>(resolve => (answerNow = resolve))
    await route.fallback()
  })
  await button(page, 'Save').click()
  await expect(button(page, 'Save')).toBeDisabled()
  // Both ways back are tried while the answer is outstanding. Neither may leave the screen or ask
  // about discarding, as the save can no longer be recalled.
  await button(page, 'Back').last().click()
  await page.goBack({ waitUntil: 'commit' })
  await expect(page).toHaveURL(/\/username$/)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  answerNow()
  await expect(page).toHaveURL(/\/customize-profile$/)
  expect(await recordOf(page, 'maya-color')).toMatchObject({ full_name: 'Maya Linden' })
})

test('a link is on her page once, although the answer was lost and she corrected it', async ({ openApp }) => {
  const page = await openApp(`${hub}/links`)
  await button(page, 'Add a link').click()
  await page.getByRole('radio', { name: 'My Links' }).click()
  await field(page, 'Link title').fill('Bruhs')
  await field(page, 'Link URL').fill('shop.example/brush')
  await loseAnswer(page, '/rest/v1/links')
  await button(page, 'Done').click()
  await answer(page, 'We got no answer')
  // The title is corrected after an attempt whose outcome she does not know. A plain second insert
  // could leave Bruhs beside Brush, which the list at the end would show.
  await field(page, 'Link title').fill('Brush')
  await button(page, 'Done').click()
  await button(page, 'Change it').click()
  await expect(button(page, 'Edit Brush')).toBeVisible()

  await button(page, 'Options for Instagram').click()
  await page.getByRole('menuitem', { name: 'Delete' }).click()
  await button(page, 'Yes').click()
  await expect(button(page, 'Edit Instagram')).toBeHidden()
  // The link disappears for her before it is deleted.
  await expect
    .poll(async () => (await recordOf(page)).links.map(({ name }: { name: string }) => name))
    .toEqual(['TikTok', 'My everyday curl cream', 'Gift cards', 'Brush'])
})

test('links that could not be read or deleted never look as if there were none', async ({ openApp }) => {
  const page = await openApp(hub)
  // Two failures are queued before the screen opens, and it has to offer another try instead of an
  // empty list.
  await failNext(page, '/rest/v1/links')
  await failNext(page, '/rest/v1/links')
  await button(page, /^Links/).click()
  await button(page, 'Try again').click()
  await button(page, 'Options for TikTok').click()
  // Queued only now that the links are on screen, so that it strikes the deletion and not the
  // read.
  await failNext(page, '/rest/v1/links')
  await page.getByRole('menuitem', { name: 'Delete' }).click()
  await button(page, 'Yes').click()
  await answer(page, 'Unable to delete link.')
  // The link has to be there again after the failure, even if it was hidden in the meantime.
  await expect(button(page, 'Edit TikTok')).toBeVisible()
})

test('the theme that she picks is kept', async ({ openApp }) => {
  const page = await openApp(`${hub}/theme`)
  await expect(page.getByRole('radio', { name: 'Rose Quartz' })).toBeChecked()
  await page.getByRole('radio', { name: 'Mango' }).click()
  await button(page, 'Save').click()
  await expect(page).toHaveURL(/\/dashboard$/)
  // The record names the theme by number; Mango is expected as 14.
  expect(await recordOf(page)).toMatchObject({ theme_id: 14 })
})
