/*
 * Checks how typed prices and minutes are read, both the value and the problem that may come with
 * it.
 */
import { expect, test } from 'vitest'
import { cents } from './money'
import { readMinutes, readPrice } from './typed-amounts'

const noNumber = 'Please enter a number such as 45.00.'
const tooLow = 'Price must be at least $1.00.'

// With a minimum of 100 cents, an empty field is read as 0 and raised to 100, with a message.
// '12,50' is refused because three digits must follow a comma.
test.each<[string, number | undefined, string?]>([
  ['1,200', 120000],
  ['1,234,567.5', 123456750],
  ['12.5', 1250],
  [' 45 ', 4500],
  ['12.345', 1235],
  ['1.125', 113],
  ['12,50', undefined, noNumber],
  ['1,20', undefined, noNumber],
  ['12.5x', undefined, noNumber],
  ['abc', undefined, noNumber],
  ['.', undefined, noNumber],
  ['0.99', 100, tooLow],
  ['-3', 100, tooLow],
  ['', 100, tooLow],
])('a service for "%s" dollars', (text, price, message) => {
  const { value, problem } = readPrice(text, cents(100))
  expect([value, problem?.message]).toEqual([price, message])
})

// Without a minimum, an empty field is a valid 0, and -3 is refused instead of raised.
test.each<[string, number | undefined, string?]>([
  ['', 0],
  ['.5', 50],
  ['-3', undefined, noNumber],
])('an extra for "%s" dollars', (text, price, message) => {
  const { value, problem } = readPrice(text)
  expect([value, problem?.message]).toEqual([price, message])
})

test.each([
  ['90.5', 90, false],
  ['4', 5, true],
  ['', 5, true],
])('a service of "%s" minutes', (text, minutes, isTooShort) => {
  const { value, problem } = readMinutes(text, 5)
  expect([value, problem !== undefined]).toEqual([minutes, isTooShort])
})
