/*
 * Edits and moves stored appointments through their sheets and compares the rows before and after.
 * findAppointment clears the day around one appointment and returns a snapshot together with a
 * function that reads it anew, so a test can name the few columns that may differ. Some requests
 * are made to fail or to lose their answer on the way, and the stored result still has to be
 * right, with no change made twice. The tests of moving also follow whether the client is told.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { answer, button, failNext } from './menu-steps'
import { expect, loseAnswer, test } from './test'

const sheets = '/main/to-do/appointment-modals'

/** An appointment with an add-on, from ten to eleven on a coming day, with another one at half past eleven. */
async function findAppointment(server: ServerClient) {
  // The inner join drops appointments without add-ons. Today, as UTC counts it, is left out, so
  // the times set below still lie ahead.
  const { data } = await server
    .from('appointments')
    .select('appointment_id, date, user_id, client, add_ons:appointment_add_ons!inner(id)')
    .eq('status', 'active')
    .eq('confirmed', true)
    .gt('date', new Date().toISOString().slice(0, 10))
    .order('date')
    .limit(1)
    .single()
    .throwOnError()
  const { appointment_id: id, date, user_id, client } = data
  // Other bookings on that day would make the free room depend on the stored data. Only the
  // neighbour inserted below limits it.
  await server.from('appointments').delete().eq('date', date).neq('appointment_id', id).throwOnError()
  const time = { start_time: '10:00:00', end_time: '11:00:00' }
  await server.from('appointments').update(time).eq('appointment_id', id).throwOnError()
  const next = { user_id, client, date, type: 'Service', start_time: '11:30', end_time: '12:00' }
  await server
    .from('appointments')
    .insert({ ...next, confirmed: true })
    .throwOnError()

  // A new query is made at each call. The add-ons and service lines come along, so comparing two
  // results covers them as well as the row itself.
  const read = async () => {
    const appointment = server
      .from('appointments')
      .select('*, add_ons:appointment_add_ons(*), lines:appointment_services(*)')
      .eq('appointment_id', id)
    return (await appointment.single().throwOnError()).data
  }
  // The snapshot is taken last, once the new times are stored; otherwise they would look like a
  // change made by the page.
  return { id, user_id, client, read, before: await read() }
}

/** How many texts and e-mails have told clients of a new time. */
const countNotices = async (server: ServerClient) => {
  // With 'head' the server sends the count without the rows.
  const logs = server.from('notification_delivery_logs').select('id', { count: 'exact', head: true })
  const { count } = await logs.eq('notification_type', 'appointment_reschedule').throwOnError()
  return count
}

test('an appointment is made longer as far as there is room, and nothing else about it changes', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { id, read, before } = await findAppointment(server)
  await page.goto(`${sheets}/appointment-edit?appointmentId=${id}`)
  const longer = button(page, '15 minutes longer')
  await expect(page.getByText('1 hr', { exact: true })).toBeVisible()
  // Three steps of 15 minutes turn 10:00–11:00 into 10:00–11:45, which runs into the appointment
  // at 11:30.
  await longer.click({ clickCount: 3 })
  await button(page, 'Save').click()
  await answer(page, 'Time not available', 'That time overlaps another appointment.')
  await expect(page.getByText('1 hr 45 min')).toBeVisible()
  // The end is now 11:30, exactly where the next appointment starts. Touching is allowed,
  // overlapping isn't.
  await button(page, '15 minutes shorter').click()

  await failNext(page, '/rest/v1/rpc/change_booking')
  await button(page, 'Save').click()
  await answer(page, 'Failed to update service. Please try again.')
  expect(await read()).toEqual(before)

  await loseAnswer(page, '/rest/v1/rpc/change_booking')
  await button(page, 'Save').click()
  await answer(page, 'may or may not have gone through')
  // The change may be stored already, so the second Save must end with the same times and not add
  // to them.
  await button(page, 'Save').click()
  await expect(page).toHaveURL('/main/to-do')
  // Spreading the snapshot makes a change in another column, an add-on or a service line fail the
  // test.
  expect(await read()).toEqual({ ...before, end_time: '11:30:00' })
})

test('when a paid visit gets dearer, she hears that something may still be owed', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { id, read, before } = await findAppointment(server)
  await server.from('appointments').update({ paid: true }).eq('appointment_id', id).throwOnError()
  await page.goto(`${sheets}/appointment-edit?appointmentId=${id}`)
  // Buttons that are disabled can't raise the price, so the first one that can be pressed is
  // taken.
  await page
    .getByRole('button', { name: /^More /, disabled: false })
    .first()
    .click()
  await loseAnswer(page, '/rest/v1/rpc/change_booking')
  await button(page, 'Save').click()
  await answer(page, 'may or may not have gone through')
  await button(page, 'Save').click()
  // The first Save lost its answer, so this message has to come after the second, when the dearer
  // price may already be stored and no longer look new.
  await answer(page, 'Already paid', 'If the client still owes you something, take it with a quick payment.')
  await expect(page).toHaveURL('/main/to-do')
  const { price, paid } = await read()
  expect(paid).toBe(true)
  expect(price).toBeGreaterThan(before.price)
})

// After a lost answer the sheet may or may not learn what was stored. Taking the service off again
// has to work both ways.
for (const [visit, isReadAgain] of [
  ['the visit is read again', true],
  ['the visit cannot be read', false],
] as const) {
  test(`after a lost answer she takes an added service off again: ${visit}`, async ({
    openApp,
    server,
    allAnswered,
  }) => {
    const page = await openApp('/parts')
    const { id, read, before } = await findAppointment(server)
    // With no other appointments left, a longer visit can't be refused for lack of room.
    await server.from('appointments').delete().neq('appointment_id', id).throwOnError()
    await server.from('appointments').update({ paid: true }).eq('appointment_id', id).throwOnError()
    // What was agreed holds, so no rest is due either.
    const { data: booked } = await server
      .from('services')
      .update({ price: 500, duration: 100 })
      .eq('service_id', before.lines[0]?.service_id ?? 0)
      .select('name')
      .single()
      .throwOnError()
    // The click needs exactly one collapsed button, as a locator that matches several throws. The
    // search box goes when the list closes, and waiting for that keeps the next tap from meeting a
    // list that is still open.
    const tap = async (service: string) => {
      await page.getByRole('button', { expanded: false }).click()
      // The comma marks the end of the name, so a service whose name merely starts the same way
      // isn't matched.
      await page.getByRole('checkbox', { name: `${service}, ` }).click()
      await expect(page.getByRole('searchbox')).toHaveCount(0)
    }
    /** The lines are written anew, so they have other ids. */
    const withoutIds = ({ lines, add_ons, ...visit }: typeof before) => ({
      ...visit,
      lines: lines.map(line => ({ ...line, id: 0 })),
      add_ons: add_ons.map(line => ({ ...line, id: 0 })),
    })

    await page.goto(`${sheets}/appointment-edit?appointmentId=${id}`)
    await expect(page.getByText('1 hr', { exact: true })).toBeVisible()
    // By mistake, which costs no add-on.
    await tap(booked.name)
    // The second tap brings the booked service back. Its list price is 500 and its duration 100 by
    // now, so taking these over in place of the agreed ones would show in the last comparison.
    await tap(booked.name)
    await tap('Bang Trim')
    await loseAnswer(page, '/rest/v1/rpc/change_booking')
    // This only breaks requests made by the page; the test's own reads don't pass through it.
    if (!isReadAgain) await page.route(/appointments\?.*lines/, route => route.abort())
    await button(page, 'Save').click()
    await answer(page, 'may or may not have gone through')
    // The added service is stored although the page got no answer, so the next Save has a line to
    // remove.
    expect((await read()).lines).toHaveLength(2)
    await allAnswered()

    await tap('Bang Trim')
    await button(page, 'Save').click()
    await expect(page).toHaveURL('/main/to-do')
    // The snapshot is older than the update that marked the visit as paid, so that column is set
    // here.
    expect(withoutIds(await read())).toEqual(withoutIds({ ...before, paid: true }))
  })
}

test('an unknown service gives way to the one that she picks', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  const { id } = await findAppointment(server)
  const booked = server.from('appointment_services')
  // With neither a service nor a package, the line has nothing left to take its name from.
  await booked.update({ service_id: null, package_id: null }).eq('appointment_id', id).throwOnError()
  await page.goto(`${sheets}/appointment-edit?appointmentId=${id}`)
  await button(page, 'Unknown Service').click()
  await page.getByRole('checkbox', { name: /^Men's Cut/ }).click()
  await expect(page.getByText('30 min', { exact: true })).toBeVisible()
  await button(page, 'Save').click()
  await expect(page).toHaveURL('/main/to-do')
  const { data } = await booked.select('service:services(name)').eq('appointment_id', id).throwOnError()
  // A single row shows that the picked service replaced the unknown one and wasn't added beside
  // it.
  expect(data).toEqual([{ service: { name: "Men's Cut" } }])
})

/**
 * The button shows "Select a time" at first and the chosen time later, such as "2:00 PM", so both
 * are looked for. This lets a test call moveTo again after a refused time.
 */
async function moveTo(page: Page, time: string) {
  await button(page, 'Select a time')
    .or(page.getByRole('button', { name: /^\d+:\d\d [AP]M$/ }))
    .first()
    .click()
  // The anchor keeps "2:00 PM" from matching "12:00 PM" as well.
  await page.getByRole('radio', { name: new RegExp(`^${time}`) }).click()
  await page.waitForTimeout(500)
  await button(page, 'Reschedule').click()
}

const isAsked = (page: Page) =>
  expect(page.getByRole('alertdialog')).toContainText(
    'Are you sure you want to reschedule this appointment to',
  )

/**
 * The sheet has a "Reschedule" button of its own, which is why this one is looked up inside the
 * question.
 */
const confirm = async (page: Page) => {
  await isAsked(page)
  await page.getByRole('alertdialog').getByRole('button', { name: 'Reschedule' }).click()
}

test('an appointment is moved once, and its client hears of it once', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  const { id, read, before } = await findAppointment(server)
  const noticesBefore = (await countNotices(server)) ?? 0
  await page.goto(`${sheets}/appointment-reschedule?appointmentId=${id}`)
  await moveTo(page, '2:00 PM')
  // The question has to be up before the other booking is made, so that the time was still free
  // when she picked it.
  await isAsked(page)
  // Somebody books that time while she is being asked.
  const { appointment_id: _, draft_key: __, add_ons: ___, lines: ____, ...row } = before
  // The copy leaves out the id, the draft key and the two joined lists, which are no columns of
  // the table. Its 14:30–15:30 cuts into the wanted 14:00–15:00.
  const taken = { ...row, start_time: '14:30', end_time: '15:30' }
  await server.from('appointments').insert(taken).throwOnError()
  await confirm(page)
  await answer(page, 'Time not available')
  expect(await read()).toEqual(before)

  await moveTo(page, '4:00 PM')
  // The move goes through but the page isn't told, and it still has to report success.
  await loseAnswer(page, '/rest/v1/appointments')
  await confirm(page)
  await answer(page, 'Appointment has been rescheduled and the client has been notified.')
  await expect(page).toHaveURL('/main/to-do')
  expect(await read()).toEqual({
    ...before,
    start_time: '16:00:00',
    end_time: '17:00:00',
    change_count: before.change_count + 1,
  })
  // A text and an e-mail make two notices. The refused move must add none, and the lost answer
  // must not send them twice.
  expect(await countNotices(server)).toBe(noticesBefore + 2)
})

test('an appointment moves even if its client cannot be told, and no notice is claimed', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const { id, user_id, client, read } = await findAppointment(server)
  // The address is kept in two tables, and the client counts as having no e-mail once both are
  // empty.
  await server.from('client_info').update({ email: null }).eq('client_id', client).throwOnError()
  await server.from('client_beautician').update({ email: null }).eq('client', client).throwOnError()
  // A balance of 9 is too little for a text here, while the 100 set further down is enough.
  await server.from('user_balances').update({ balance: 9 }).eq('user_id', user_id).throwOnError()
  await page.goto(`${sheets}/appointment-reschedule?appointmentId=${id}`)
  await expect(page.getByText('Add credits to notify by SMS.')).toBeVisible()
  await moveTo(page, '2:00 PM')
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('Client has no email and SMS is unavailable.')
  // This warning comes ahead of the usual question, so she has two dialogs to get through.
  await alert.getByRole('button', { name: 'Continue' }).click()
  await confirm(page)
  await answer(page, 'The appointment has been successfully rescheduled.')
  expect(await read()).toMatchObject({ start_time: '14:00:00' })

  await server.from('user_balances').update({ balance: 100 }).eq('user_id', user_id).throwOnError()
  await page.goto(`${sheets}/appointment-reschedule?appointmentId=${id}`)
  await moveTo(page, '4:00 PM')
  // Only the request for the notice fails. The move is stored, so she gets two messages in turn:
  // the notice is uncertain, the new time is not.
  await failNext(page, '/notifications/appointment-rescheduled')
  await confirm(page)
  await answer(page, 'The message may not have gone out yet, but the server will try to tell the client.')
  await answer(page, 'The appointment has been successfully rescheduled.')
  expect(await read()).toMatchObject({ start_time: '16:00:00' })

  // There is still no e-mail, so without texts no way to reach the client remains and the switch
  // has nothing to turn on.
  await server.from('sms_settings').update({ appointment_reschedules: false }).eq('user_id', user_id)
  await page.goto(`${sheets}/appointment-reschedule?appointmentId=${id}`)
  await expect(page.getByText('Notifications disabled: no email on file')).toBeVisible()
  await expect(page.getByRole('switch', { name: 'Notify Client' })).toBeDisabled()
})
