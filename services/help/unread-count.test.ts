/*
 * Pins down how a reply becomes a whole count from 0 up: a null field gives way to the next name,
 * but 0 stands.
 */
import { expect, test } from 'vitest'
import { resolveUnreadCount } from './unread-count'

test.each([
  [5, 5],
  ['5', 5],
  [[5], 5],
  [['5'], 5],
  [{ count: 5 }, 5],
  [[{ unread_count: 5 }], 5],
  [{ unread_count: null, total: 5 }, 5],
  [{ unread_count: 0, count: 3 }, 0],
  [2.9, 2],
  [-3, 0],
  [[], 0],
  [null, 0],
  ['many', 0],
  [{}, 0],
  [true, 0],
])('%j counts as %i', (reply, count) => expect(resolveUnreadCount(reply)).toBe(count))
