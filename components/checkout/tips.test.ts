/*
 * Checks how a tip choice becomes a selection or a refusal, and how a selection becomes the
 * server's request. The first table runs each choice through `selectTip` against the same charge
 * of 2623 cents, and the last test passes finished selections to `toRequest`.
 */
import { expect, test } from 'vitest'
import type { TippingSettings } from '@/services/rules/tips'
import { cents } from '@/utils/money'
import { selectTip, type TipChoice, toRequest } from './tips'

/**
 * The common starting point, which single cases override. Amounts are in cents, so the most is
 * $500.00, and a minimum of 0 means that there is none.
 */
const settings: TippingSettings = {
  enabled: true,
  tipping_method: 'in_app',
  min_tip_amount: 0,
  max_tip_amount: 50_000,
  allow_custom_amount: true,
  custom_message: '',
  show_no_tip_option: true,
  link_sent_time: 5,
}

// Each row holds a name, the choice, changed settings and the expected part of the result. 20% of
// 2623 is 524.6, rounded to 525; 15% is about 393, which is below the minimum of 500.
test.each<[string, TipChoice, Partial<TippingSettings>, unknown]>([
  ['20 %', { part: 0.2, typed: '' }, {}, { tipAmount: 525, meta: { type: 'percentage', value: 0.2 } }],
  ['$7.5', { typed: '7.5' }, {}, { tipAmount: 750, meta: { type: 'custom', value: 750 } }],
  ['words after a number', { typed: '12 please' }, {}, { tipAmount: 1200 }],
  ['a comma that may be a point', { typed: '12,50' }, {}, { message: 'Enter a valid custom tip amount.' }],
  ['no number', { typed: 'thanks' }, {}, { message: 'Enter a valid custom tip amount.' }],
  ['less than nothing', { typed: '-3' }, {}, { message: 'Tip amount cannot be negative.' }],
  ['nothing', { typed: ' ' }, {}, { tipAmount: 0, meta: { type: 'none' } }],
  [
    'nothing, though she wants a choice',
    { typed: '' },
    { show_no_tip_option: false },
    { title: 'Tip Required' },
  ],
  ['too little', { part: 0.15, typed: '' }, { min_tip_amount: 500 }, { title: 'Minimum Tip Not Met' }],
  ['the most', { typed: '500' }, {}, { tipAmount: 50_000 }],
  ['too much', { typed: '500.01' }, {}, { message: 'Please enter a tip of $500.00 or less.' }],
])('%s', (_, choice, more, result) => {
  // Compares only the fields that a row lists, so a row can check a title or a message alone.
  expect(selectTip(choice, cents(2623), { ...settings, ...more })).toMatchObject(result as object)
})

test('the server is told what is due, the tip and how it was chosen', () => {
  const meta = { type: 'percentage', value: 0.2 } as const
  expect(toRequest({ tipAmount: cents(525), chargeAmount: cents(2623), meta })).toEqual({
    totalAmount: 3148,
    tip: { tipAmount: 525, baseAmount: 2623, tipType: 'percentage', tipPercentage: 20 },
  })
  // Without a tip, the type and the percentage are left out of the request, and the total equals
  // the base amount.
  expect(toRequest({ tipAmount: cents(0), chargeAmount: cents(2623), meta: { type: 'none' } })).toEqual({
    totalAmount: 2623,
    tip: { tipAmount: 0, baseAmount: 2623 },
  })
})
