/*
 * Covers the details screen of an appointment: its notes, the way back, what it says when data
 * can't be read, and the menus for texting, reporting and blocking the client. Each test takes an
 * id from findAppointment and reaches the screen by loading its address; the notes test returns to
 * it through open, as she would from a card. Direct writes through server play the part of another
 * phone, and the tests wait until such a change is visible before they rely on it.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, openInApp, test } from './test'

const address = '/main/to-do/appointment-modals/appointment-details'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/** Reads an alert and presses one of its buttons. */
async function answer(page: Page, text: string, name: string) {
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText(text)
  await alert.getByRole('button', { name, exact: true }).click()
  // Resting after the press lets callers answer several alerts in a row, or press something else,
  // without the presses being taken for one.
  await rest(page)
}

/** Opens an appointment the way a press on its card does. */
const open = (page: Page, id: number) => openInApp(page, `${address}?appointmentId=${id}`)

/** One of her appointments that is still to come. */
async function findAppointment(server: ServerClient) {
  // Takes the appointment with the latest date, which lies furthest ahead. If none matches, single
  // reports an error and throwOnError turns it into a failed test.
  const { data } = await server
    .from('appointments')
    .select('appointment_id, client:client_info(phone_number, email)')
    .eq('confirmed', true)
    .eq('paid', false)
    .eq('status', 'active')
    .order('date', { ascending: false })
    .limit(1)
    .single()
    .throwOnError()
  return data
}

test('a note survives a change from another phone, a failed save and going back, and revives no cancelled visit', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { appointment_id: id } = await findAppointment(server)
  const stored = async () =>
    (
      await server
        .from('appointments')
        .select('status, notes')
        .eq('appointment_id', id)
        .single()
        .throwOnError()
    ).data
  const change = (values: { notes: string; status?: string }) =>
    server.from('appointments').update(values).eq('appointment_id', id).throwOnError()
  const notes = page.getByRole('textbox', { name: 'Notes' })
  await change({ notes: 'Latex' })
  await page.goto(`${address}?appointmentId=${id}`)
  // Waits for the stored note before typing, since a note that loaded later could replace the text
  // typed by then.
  await expect(notes).toHaveValue('Latex')

  await notes.fill('Latex and nuts')
  await change({ notes: 'Latex\n\nCancellation reason: Ill', status: 'cancelled' })
  // The label proves that the other phone's change has reached this screen. Only then does the
  // next check show that her draft survived the change, and not merely that the change was still
  // on its way.
  await expect(page.getByText('Cancelled', { exact: true })).toBeVisible()
  await expect(notes).toHaveValue('Latex and nuts')

  // Queued anew before each of the two saves that are to fail. The third save, at the later press
  // of 'Back', meets no failure.
  const fail = { path: '/rest/v1/rpc/save_appointment_notes', status: 500, body: { message: 'Busy' } }
  await page.request.post('/sandbox/next', { data: fail })
  // Leaving the field is what starts the save.
  await notes.blur()
  await answer(page, 'Failed to save notes. Please try again.', 'OK')
  await expect(notes).toHaveValue('Latex and nuts')

  await page.request.post('/sandbox/next', { data: fail })
  await button(page, 'Back').click()
  await answer(page, 'Failed to save notes. Please try again.', 'OK')
  await expect(notes).toBeHidden()
  // Neither save has succeeded and the server still holds 'Latex', so the longer text can only
  // come from the draft that the app has kept.
  await open(page, id)
  await expect(notes).toHaveValue('Latex and nuts')

  // The reason for the cancellation stays below her note, and the appointment stays cancelled.
  await button(page, 'Back').click()
  await expect(notes).toBeHidden()
  // The stored text was 'Latex' followed by the reason. Only the 'Latex' part gives way to her
  // draft, although she never typed the reason into the field herself.
  const saved = 'Latex and nuts\n\nCancellation reason: Ill'
  // Polled, because the hidden field shows that she has left the screen but not that the save has
  // arrived.
  await expect.poll(stored).toEqual({ status: 'cancelled', notes: saved })
  await open(page, id)
  await expect(notes).toHaveValue(saved)
})

test('her day lies behind details that were opened by their address', async ({ openApp, page, server }) => {
  await openApp('/main/to-do')
  await button(page, 'Views and settings').click()
  await page.getByRole('menuitem', { name: 'Day View' }).click()
  await expect(page.getByTestId('now')).toBeInViewport()
  const { appointment_id: id } = await findAppointment(server)
  // Loading the address starts the app again, so no to-do screen lies behind the details yet.
  // 'Back' still has to lead to her day, in the view chosen before the load.
  await page.goto(`${address}?appointmentId=${id}`)
  await expect(button(page, 'Checkout')).toBeVisible()
  await button(page, 'Back').click()
  await expect(page.getByTestId('now')).toBeInViewport()
})

test('an address from outside keeps no client data, and what could not be read is not called empty', async ({
  openApp,
  page,
  server,
}) => {
  await openApp('/parts')
  const { appointment_id: id, client } = await findAppointment(server)
  // Without deposits and payments, 'No deposit requested' is true for this appointment. The screen
  // may still say so only after it has read the data, which the two halves of this test tell
  // apart.
  for (const table of ['deposits', 'payments'] as const) {
    await server.from(table).delete().eq('appointment_id', id).throwOnError()
  }
  // Imitates an address that carries the whole record, with the id as text and the client's phone
  // number and email in it. The screen has to keep the id alone.
  const record = encodeURIComponent(JSON.stringify({ id: String(id), client }))
  // The braces match either table. The pattern is kept in a constant because unroute needs the
  // same one to lift the block.
  const unread = '**/rest/v1/{appointments,form_answers}?*'
  await page.route(unread, route => route.abort())
  await page.goto(`${address}?appointment=${record}`)
  await expect(page).toHaveURL(`${address}?appointmentId=${id}`)
  await expect(page.getByText('This appointment could not be loaded')).toBeVisible()
  await expect(page.getByText('No deposit requested')).toBeHidden()

  await page.unroute(unread)
  // Now only the form answers fail. The rest of the appointment must appear, and the answers must
  // be reported as unreadable, not as absent.
  await page.route('**/rest/v1/form_answers?*', route => route.abort())
  await button(page, 'Try again').click()
  await expect(page.getByText('No deposit requested')).toBeVisible()
  await expect(page.getByText('Form answers could not be loaded')).toBeVisible()
  await expect(page.getByText('No form answers available')).toBeHidden()
})

test('she reports and blocks the client, and texts them about the appointment', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { appointment_id: id } = await findAppointment(server)
  await page.goto(`${address}?appointmentId=${id}`)
  const chooseFrom = async (menu: string, entry: string) => {
    await button(page, menu).click()
    await page.getByRole('menuitem', { name: entry }).click()
  }
  await chooseFrom('Appointment menu', 'Notify Client')
  await answer(page, 'Send a text notification with the appointment details?', 'Send Text')
  await answer(page, 'Text notification sent to the client.', 'OK')
  const change = (values: object) =>
    server.from('appointments').update(values).eq('appointment_id', id).throwOnError()
  await change({ status: 'cancelled' })
  // What 'Notify Client' offers depends on the status, so the test waits until the cancellation
  // shows on the screen before it opens the menu again.
  await expect(page.getByText('Cancelled', { exact: true })).toBeVisible()
  await chooseFrom('Appointment menu', 'Notify Client')
  await answer(page, 'This appointment was cancelled.', 'OK')

  await chooseFrom('Report or block', 'Report client')
  await page.getByRole('radio', { name: 'Threatening behavior' }).click()
  await button(page, 'Submit feedback').click()
  // Three alerts follow one another: the offer to block, its confirmation and the result. The rest
  // inside answer keeps the presses apart.
  await answer(page, 'Would you like to block this client as well?', 'Block Client')
  await answer(page, 'They will be prevented from booking with you in the future.', 'Block')
  await answer(page, 'has been blocked.', 'OK')
  await expect(page.getByText('Blocked', { exact: true })).toBeVisible()
  await button(page, 'Report or block').click()
  await expect(page.getByRole('menuitem', { name: 'Client flagged' })).toBeDisabled()
  const { data: reports } = await server.from('client_reports').select('appointment_id').throwOnError()
  // Compares all reports in the table, so reporting and then blocking must leave exactly one, tied
  // to this appointment.
  expect(reports).toEqual([{ appointment_id: id }])
})
