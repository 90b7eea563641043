/*
 * Follows phone numbers along two paths: what is typed into a field, cut to digits and shown
 * again, and what is written in contacts, turned into a client's key and then shown or dialled.
 */
import { expect, test } from 'vitest'
import { formatClientPhone, formatDisplayFromDigits, toClientPhone, toDialled, toDigits } from './phone'

// Eleven digits lose a leading 1, or else their last digit. The case that starts with "(011)" has
// no plus any more, so only its prefix keeps it from being cut to ten.
test.each([
  ['5', '(5'],
  ['555', '(555'],
  ['5551', '(555) 1'],
  ['5551234', '(555) 123-4'],
  ['(555) 123-4567', '(555) 123-4567'],
  ['+1 555 123 4567', '(555) 123-4567'],
  ['15551234567', '(555) 123-4567'],
  ['55512345678', '(555) 123-4567'],
  ['+44 20 7946 0958', '(011) 442-079460958'],
  ['+45 12 34 56 78', '(011) 451-2345678'],
  ['(011) 451-234567', '(011) 451-234567'],
  ['no digits', ''],
])('%s reads %s', (typed, shown) => expect(formatDisplayFromDigits(toDigits(typed))).toBe(shown))

test.each([
  ['(555) 123-4567', '15551234567', '(555) 123-4567', '15551234567'],
  ['+1 555.123.4567', '15551234567', '(555) 123-4567', '15551234567'],
  ['1-555-123-4567', '15551234567', '(555) 123-4567', '15551234567'],
  ['555-0123', '5550123', '5550123', '5550123'],
  ['+44 20 7946 0958', '442079460958', '442079460958', '+442079460958'],
  // As long as an American number; mistaken for one, it would be somebody else's.
  ['+45 12 34 56 78', '4512345678', '4512345678', '+4512345678'],
  ['(+45) 12 34 56 78', '4512345678', '4512345678', '+4512345678'],
  ['\u202a+45 12 34 56 78\u202c', '4512345678', '4512345678', '+4512345678'],
])('a client with the number %s is known by %s', (written, phone, shown, dialled) => {
  expect(toClientPhone(written)).toBe(phone)
  expect(formatClientPhone(phone)).toBe(shown)
  // The plus needs at least ten digits and a first digit from 2 to 9, so the local 5550123 goes
  // without.
  expect(toDialled(phone)).toBe(dialled)
})

// Letters, commas, semicolons and # end a number after seven digits, but a slash only after ten.
// Hence "415/555/0160" stays whole, and "Mobile:" before the first digit does no harm.
test.each([
  ['(415) 555-0160 ext. 12', '14155550160'],
  ['415.555.0160 X12', '14155550160'],
  ['4155550160,12', '14155550160'],
  ['+14155550160;ext=12', '14155550160'],
  ['415 555 0160 #12', '14155550160'],
  ['(415) 555-0160 / (415) 555-0161', '14155550160'],
  ['+45 12 34 56 78, 22 33 44 55', '4512345678'],
  ['555-0160 ext. 12', '5550160'],
  ['415/555-0160', '14155550160'],
  ['+1 415/555/0160', '14155550160'],
  ['Mobile: 415 555 0160', '14155550160'],
])('%s in her contacts is the number %s', (written, phone) => expect(toClientPhone(written)).toBe(phone))

test.each(['', 'ask her sister'])('"%s" is not a number', text => expect(toClientPhone(text)).toBeNull())
