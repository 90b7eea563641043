import { type Cents, cents } from '@/utils/money'

export const plot = { left: 36, right: 12, top: 20, height: 150, bottom: 170 }

export const plotWidth = (windowWidth: number) => Math.max(160, windowWidth - plot.left - plot.right)

const wholeDollars = (amount: number, round: (dollars: number) => number) => cents(round(amount / 100) * 100)

/** The amounts at the bottom and at the top of the chart, in whole dollars. */
export const rangeOf = (values: Cents[]): { bottom: Cents; top: Cents } => ({
  bottom: wholeDollars(Math.min(0, ...values), Math.floor),
  top: wholeDollars(Math.max(100, ...values), Math.ceil),
})

/** A single point sits in the middle. */
export const xOf = (index: number, count: number, width: number) =>
  plot.left + (count > 1 ? index / (count - 1) : 0.5) * width

export const yOf = (value: Cents, { bottom, top }: ReturnType<typeof rangeOf>) =>
  plot.bottom - ((value - bottom) / (top - bottom)) * plot.height

/** The point nearest to a finger, or undefined if that is more than half a step outside the plot. */
export function pointAt(x: number, count: number, width: number): number | undefined {
  if (count === 1) return 0
  const index = Math.round(((x - plot.left) / width) * (count - 1))
  // Just left of the plot the index is -0.
  return index >= 0 && index < count ? Math.abs(index) : undefined
}
