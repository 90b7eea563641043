/*
 * Checks how a visit is titled from its lines and how its date and time are written.
 */
import { expect, test } from 'vitest'
import { describeVisit, formatVisitTime } from './describe-visit'

/**
 * The service still exists, so the name comes from there and the line's own is null.
 */
const service = (name: string) => ({ name: null, service: { name }, package: null })
/**
 * Has no name anywhere, so it isn't counted either: Cut, this, Gloss and Brows read "Cut + 2".
 */
const gone = { name: null, service: null, package: null }
const deleted = { ...gone, name: 'Perm' }

test.each([
  ['Service', [service('Cut')], 'Cut'],
  ['Service', [service('Cut'), gone, service('Gloss'), service('Brows')], 'Cut + 2'],
  ['Service', [deleted, service('Cut')], 'Perm + 1'],
  ['Service', [gone], 'No service name'],
  ['Package', [{ ...gone, package: { name: 'Bridal' } }], 'Bridal'],
  ['Package', [deleted], 'Perm'],
  ['Package', [gone], 'No package name'],
])('%s %j reads "%s"', (type, lines, title) => expect(describeVisit({ type, lines })).toBe(title))

test('a visit has the date and time of her own calendar', () =>
  expect(formatVisitTime({ date: '2024-05-31', start_time: '09:30:00' })).toBe('Fri, May 31st, at 9:30 AM'))
