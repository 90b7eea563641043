/*
 * Plays one scenario against several entry forms: she saves, the answer gets lost, she fills the
 * same sheet with something else and saves again. The app must then ask whether it is the same
 * entry, and "Add another" must leave both in the database. A table gives the sheet, the request
 * to disturb, the two fillings and a query for each form, and the loop at the end makes a test of
 * each row.
 */
import type { Page } from '@playwright/test'
import { addDays } from 'date-fns/addDays'
import { isWeekend } from 'date-fns/isWeekend'
import { nextMonday } from 'date-fns/nextMonday'
import { nextWednesday } from 'date-fns/nextWednesday'
import type { ServerClient } from '@/sandbox/data-service'
import { formatDateForDB } from '@/utils/dates'
import { answer, button, menu } from './menu-steps'
import { expect, loseAnswer, test } from './test'

/** A day far from all appointments of the demonstration, on which she works. */
const day = formatDateForDB((isWeekend(new Date()) ? nextMonday : nextWednesday)(addDays(new Date(), 90)))

/**
 * The button that opens the picker is named by what it shows at the moment, so the caller passes
 * the current label in `from`. The time needs an exact match, because "2:00 PM" is also part of
 * "12:00 PM".
 */
async function book(page: Page, from: string, name: RegExp, time: string) {
  await button(page, from).click()
  await page.getByRole('radio', { name }).click()
  await page.getByRole('radio', { name: time, exact: true }).click()
}

/**
 * Each `read` renames its column to `word`, so that one comparison in the loop serves all tables.
 */
type Case = {
  sheet: string
  path: string
  save: string
  first(page: Page): Promise<void>
  next(page: Page): Promise<void>
  read(server: ServerClient): PromiseLike<{ data: { word: string | null }[] }>
  /**
   * Must be in the order in which `read` sorts, since the lists are compared position by position.
   */
  found: [string, string]
}

const cases: Record<string, Case> = {
  visit: {
    sheet: `/main/to-do/appointment-modals/appointment-add?initialDate=${day}`,
    path: '/rest/v1/rpc/book_appointment',
    save: 'Create',
    async first(page) {
      await button(page, 'Select a service or package').click()
      await page.getByRole('checkbox', { name: /^Signature Cut/ }).click()
      await book(page, 'Select a client', /^Jasmine Tran/, '10:00 AM')
    },
    // The service stays selected from the first entry, and the opener now bears the name of the
    // first client.
    next: page => book(page, 'Jasmine Tran', /^Abigail Stone/, '2:00 PM'),
    read: server =>
      server
        .from('appointments')
        .select('word:start_time')
        .eq('date', day)
        .order('start_time')
        .throwOnError(),
    found: ['10:00:00', '14:00:00'],
  },
  client: {
    sheet: '/main/dashboard/clients/client-create',
    path: '/rest/v1/rpc/add_client',
    save: 'Save',
    async first(page) {
      await page.getByLabel('Name').fill('Mia Sommer')
      await page.getByLabel('Phone').fill('4155550198')
    },
    async next(page) {
      await page.getByLabel('Name').fill('Nora Winter')
      await page.getByLabel('Phone').fill('4155550199')
    },
    // Asks for the two names of this test, so other clients do not matter. Had the second save
    // replaced the first, "Nora Winter" would come back alone.
    read: server =>
      server
        .from('client_beautician')
        .select('word:full_name')
        .in('full_name', ['Mia Sommer', 'Nora Winter'])
        .order('full_name')
        .throwOnError(),
    found: ['Mia Sommer', 'Nora Winter'],
  },
  'blocked-out time': {
    sheet: '/main/to-do/appointment-modals/vacation-hours',
    path: '/rest/v1/vacation_hours',
    save: 'Save',
    first: page => page.getByLabel('Title').fill('Course'),
    next: page => page.getByLabel('Title').fill('Dentist'),
    read: server =>
      server
        .from('vacation_hours')
        .select('word:reason')
        .in('reason', ['Course', 'Dentist'])
        .order('reason')
        .throwOnError(),
    found: ['Course', 'Dentist'],
  },
  service: {
    sheet: `${menu}/service-create`,
    path: '/rest/v1/services',
    save: 'Done',
    first: page => page.getByLabel('Service Name').fill('Chignon'),
    next: page => page.getByLabel('Service Name').fill('Updo'),
    read: server =>
      server
        .from('services')
        .select('word:name')
        .in('name', ['Chignon', 'Updo'])
        .order('name')
        .throwOnError(),
    found: ['Chignon', 'Updo'],
  },
}

for (const [name, { sheet, path, save, first, next, read, found }] of Object.entries(cases)) {
  test(`after a lost answer, the next ${name} is added and replaces nothing`, async ({ openApp, server }) => {
    const page = await openApp(sheet)
    // On some days, a visit would be in the way of the blocked-out time.
    await server.from('appointments').delete().neq('user_id', '').throwOnError()
    await first(page)
    // Has to be in place before the click that sends the request.
    await loseAnswer(page, path)
    await button(page, save).click()
    await answer(page, 'this may or may not have gone through')
    await next(page)
    await button(page, save).click()
    await expect(page.getByRole('alertdialog')).toContainText('Same entry?')
    await button(page, 'Add another').click()
    // Polls, because the click returns before the second entry is stored.
    await expect.poll(async () => (await read(server)).data.map(({ word }) => word)).toEqual(found)
  })
}
