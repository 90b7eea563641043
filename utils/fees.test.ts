/*
 * Checks the fee policy together with the price it is based on: dollars go in, whole cents come
 * out.
 */
import { expect, test } from 'vitest'
import { calculateFeeAmount, calculateServicePrice } from './fees'

// Half of $1.05 is 52.5 cents, hence 53. The cap at 100 applies to percentages alone, so a flat
// $25.00 may exceed a $10.00 price.
test.each([
  ['half of $80.00', 50, 'percentage', [{ price: 80 }], 4000],
  ['15% of $45.00', 15, 'percentage', { price: 45 }, 675],
  ['half a cent rounds up', 50, 'percentage', [{ price: 1.05 }], 53],
  ['10% of three services together', 10, 'percentage', [{ price: 30 }, { price: 25.5 }, { price: 10 }], 655],
  ['no more than the price', 150, 'percentage', [{ price: 20 }], 2000],
  ['$25.00 whatever the price', 25, 'flat', [{ price: 10 }], 2500],
  ['nothing was ever entered', null, 'percentage', [{ price: 80 }], 0],
])('a fee: %s', (_, amount, type, booked, fee) =>
  expect(calculateFeeAmount(amount, type, calculateServicePrice(booked))).toBe(fee),
)
