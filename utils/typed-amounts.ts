import { type Cents, cents, formatMoney, fromDollars } from './money'

/** What is wrong with a typed amount, as title and text of an alert. */
type Problem = { title: string; message: string }

/** The amount that was typed, or what is wrong with it and, if there is one, the amount to use instead. */
type Amount<Value extends number> =
  { value: Value; problem?: undefined } | { value?: Value; problem: Problem }

/**
 * Reads a typed price. An empty field counts as 0, and a price that is too low becomes the lowest allowed. Text that
 * isn't entirely a number is refused, never cut short, and commas may only separate groups of three digits.
 */
export function readPrice(text: string, leastCents = cents(0)): Amount<Cents> {
  const typed = text.trim() || '0'
  const isNumber = /^-?(\d+|\d{1,3}(,\d{3})+|(?=\.\d))(\.\d*)?$/.test(typed)
  const price = fromDollars(Number(typed.replaceAll(',', '')))
  if (!isNumber || (price < 0 && leastCents === 0)) {
    return { problem: { title: 'Price', message: 'Please enter a number such as 45.00.' } }
  }
  if (price >= leastCents) return { value: price }
  const message = `Price must be at least ${formatMoney(leastCents)}.`
  return { value: leastCents, problem: { title: 'Price Too Low', message } }
}

/** Reads typed minutes and drops any fraction. If there are too few, or no number at all, gives the least allowed. */
export function readMinutes(text: string, least = 0): Amount<number> & { value: number } {
  const minutes = Math.max(Number.parseInt(text, 10) || 0, 0)
  if (minutes >= least) return { value: minutes }
  const message = `Duration must be at least ${least} minutes.`
  return { value: least, problem: { title: 'Duration Too Short', message } }
}
