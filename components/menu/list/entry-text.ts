/*
 * Turns a menu entry into the two strings of its card, telling the kinds of entry apart by the
 * keys they have.
 */
import type { MenuEntry } from '@/services/menu/whole-menu'
import { cents, formatMoney, fromDollars } from '@/utils/money'

type EntryText = { detail: string; price: string }

/** The price and details that the menu shows for an entry. */
export function entryText(entry: MenuEntry): EntryText {
  if ('price_cents' in entry) {
    return {
      detail: `+${entry.duration_minutes} minutes`,
      price: `+${formatMoney(cents(entry.price_cents))}`,
    }
  }
  const price = formatMoney(fromDollars(entry.price), { short: true })
  if (!('membership_id' in entry)) return { detail: `${entry.duration} minutes`, price }
  const { interval, interval_count, credits_per_cycle } = entry
  // A count of 0 counts as 1, which also drops the plural: "1 month", whereas 2 gives "2 months".
  const count = interval_count || 1
  return { detail: `${count} ${interval}${count === 1 ? '' : 's'} • ${credits_per_cycle} credits`, price }
}
