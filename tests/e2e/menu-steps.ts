import type { Page } from '@playwright/test'
import { expect } from './test'

export const menu = '/main/dashboard/customize-profile/services'

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

export async function add(page: Page, item: string) {
  await button(page, 'Add to the menu').click()
  await page.getByRole('menuitem', { name: item }).click()
}

export async function edit(page: Page, entry: string) {
  await button(page, `Options for ${entry}`).click()
  await page.getByRole('menuitem', { name: 'Edit' }).click()
}

/** Checks that an alert says all of this, and closes it. */
export async function answer(page: Page, ...texts: string[]) {
  const alert = page.getByRole('alertdialog')
  for (const text of texts) await expect(alert).toContainText(text)
  await alert.getByRole('button', { name: 'OK' }).click()
  // The button that led to the alert ignores presses for half a second.
  await page.waitForTimeout(500)
}

export const failNext = (page: Page, path: string) =>
  page.request.post('/sandbox/next', { data: { path, status: 500, body: { message: 'Busy' } } })
