/*
 * Checks who counts as the current client, who comes next and which greeting fits, mostly at the
 * minute where the answer changes.
 */
import { expect, test } from 'vitest'
import { currentAndNext, greetingAt } from './today'

/**
 * A date and time without a zone is read as local time, which matches the local hours that the
 * tested code reads, wherever the tests run.
 */
const at = (time: string) => new Date(`2026-05-14T${time}`)

/** "Ana 10:00-11:00" is today, "Ana 23:00-01:00 13" was on the 13th. */
const appointment = (text: string) => {
  const [name, time = '', day = '14'] = text.split(' ')
  // Adds the seconds: '10:00-11:00' becomes '10:00:00' and '11:00:00'.
  const [start_time = '', end_time = ''] = time.split('-').map(part => `${part}:00`)
  return { name, date: `2026-05-${day}`, start_time, end_time }
}

// The columns are the title, the appointments, the time on the 14th, the expected current client
// and the expected next ones in order.
test.each([
  ['nobody', [], '10:00', undefined, []],
  ['the first minute', ['Ana 10:00-11:00'], '10:00', 'Ana', []],
  ['the last second', ['Ana 10:00-11:00'], '10:59:59', 'Ana', []],
  ['one leaves as the next arrives', ['Ana 10:00-11:00', 'Bea 11:00-12:00'], '11:00', 'Bea', []],
  ['just before the first', ['Bea 11:00-12:00'], '10:59:59', undefined, ['Bea']],
  ['two at once: the one who came later', ['Bea 10:30-11:30', 'Ana 10:00-12:00'], '11:00', 'Bea', []],
  [
    'the soonest two',
    ['Cleo 15:00-16:00', 'Ana 13:00-14:00', 'Bea 14:00-15:00'],
    '9:00',
    undefined,
    ['Ana', 'Bea'],
  ],
  ['past midnight, before it', ['Ana 23:00-01:00'], '23:59', 'Ana', []],
  ['past midnight, after it', ['Ana 23:00-01:00 13', 'Bea 09:00-10:00'], '00:59', 'Ana', ['Bea']],
  ['until midnight', ['Ana 23:00-00:00 13'], '00:00', undefined, []],
  ['no length counts as an hour', ['Ana 10:00-10:00'], '10:59', 'Ana', []],
  ['only today', ['Ana 10:00-11:00 13', 'Bea 11:00-12:00 15'], '10:30', undefined, []],
])('%s', (_, book, time, current, next) => {
  // The date format needs two digits for the hour, so '9:00' becomes '09:00'. Longer times stay as
  // they are.
  const day = currentAndNext(book.map(appointment), at(time.padStart(5, '0')))
  expect(day.current?.name).toBe(current)
  expect(day.next.map(({ name }) => name)).toEqual(next)
})

test.each([
  ['00:30', 'Good morning'],
  ['11:59', 'Good morning'],
  ['12:00', 'Good afternoon'],
  ['16:59', 'Good afternoon'],
  ['17:00', 'Good evening'],
])('at %s she reads "%s"', (time, greeting) => expect(greetingAt(at(time))).toBe(greeting))
