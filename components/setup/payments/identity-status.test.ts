/*
 * Runs one table of identity states through the title, the message and the tips, so the three
 * answers for the same state are checked together. Each row spreads a base object and overrides
 * the fields that matter to it; its last three columns are what is expected.
 */
import { expect, test } from 'vitest'
import { getStatusMessage, getStatusTips, getStatusTone } from './identity-status'

const none = { verified: false, status: null, error_code: null, error_reason: null }
const needsInput = { ...none, status: 'requires_input' }

test.each([
  ['nothing yet', none, 'Not verified', /not started/, 0],
  ['under review', { ...none, status: 'processing' }, 'Processing', /reviewing/, 0],
  ['cancelled', { ...none, status: 'canceled' }, 'Canceled', /start again/, 0],
  ['refused with a code', { ...needsInput, error_code: 'document_expired' }, 'Action needed', /expired/, 2],
  ['refused with an unknown code', { ...needsInput, error_code: 'new' }, 'Action needed', /re-submit/, 2],
  [
    "refused in Stripe's own words",
    { ...needsInput, error_code: 'selfie_mismatch', error_reason: 'Too dark.' },
    'Action needed',
    /^Too dark\.$/,
    2,
  ],
  [
    'verified after a refusal',
    { ...none, verified: true, status: 'verified', error_code: 'x' },
    'Verified',
    /has been verified/,
    0,
  ],
] as const)('%s', (_, status, title, message, tips) => {
  // The tips are only counted: an unknown code gets the two general ones, a known code its own
  // two.
  expect(getStatusTone(status).title).toBe(title)
  expect(getStatusMessage(status)).toMatch(message)
  expect(getStatusTips(status)).toHaveLength(tips)
})
