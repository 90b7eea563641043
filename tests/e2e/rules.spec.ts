import type { Page } from '@playwright/test'
import { answer, button, loseAnswer } from './menu-steps'
import { expect, test } from './test'

const hub = '/main/dashboard/customize-profile'

/** Answers the next calls of a table by a failure; a read is tried twice. */
const fail = (page: Page, table: string, times = 2) =>
  page.request.post('/sandbox/next', {
    data: { path: `/rest/v1/${table}`, times, status: 500, body: { message: 'Busy' } },
  })

test('settings show once they are read, and after a lost answer what holds', async ({ openApp, server }) => {
  const page = await openApp(hub)
  await fail(page, 'transaction_fee_preferences')
  await page.getByRole('button', { name: /^Payment Fees/ }).click()
  await expect(page.getByText('Failed to load payment settings')).toBeVisible()
  await expect(page.getByRole('radio')).toHaveCount(0)
  await expect(button(page, 'Save')).toHaveCount(0)
  await button(page, 'Try again').click()

  const onYou = page.getByRole('radio', { name: 'On you,' })
  const onClients = page.getByRole('radio', { name: 'On your clients,' })
  await expect(onYou).toBeChecked()
  await expect(button(page, 'Save')).toBeDisabled()
  await onClients.click()
  await fail(page, 'transaction_fee_preferences', 1)
  await button(page, 'Save').click()
  await answer(page, 'Failed to save preferences')
  await expect(onClients).toBeChecked()

  await loseAnswer(page, '/transaction_fee_preferences')
  await button(page, 'Save').click()
  await answer(page, 'this may or may not have gone through')
  await expect(button(page, 'Save')).toBeDisabled()
  await expect(onClients).toBeChecked()

  await onYou.click()
  await button(page, 'Save').click()
  await expect(page.getByText('Customize Profile')).toBeVisible()
  const { data } = await server.from('transaction_fee_preferences').select('fee_type').single()
  expect(data).toEqual({ fee_type: 1 })
})
