import type { PaymentTipDetails } from '@/services/money/client-payments'
import type { TippingSettings } from '@/services/rules/tips'
import { type Cents, cents, fromDollars, priceText, toDollars } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'

export const presets = [0.15, 0.2, 0.25, 0.3]

export const presetName = (part: number) => `${Math.round(part * 100)}%`

export type TipSelection = {
  tipAmount: Cents
  /** What is due without the tip. */
  chargeAmount: Cents
  meta: { type: 'none' } | { type: 'percentage'; value: number } | { type: 'custom'; value: Cents }
}

/** A preset part of the charge, or a typed amount. */
export type TipChoice = { part?: number; typed: string }

/** Whether clients are asked for a tip before they pay. */
export const asksForTip = (settings?: TippingSettings): boolean =>
  settings?.enabled === true && (settings.tipping_method ?? 'in_app') === 'in_app'

export const partOf = (charge: Cents, part: number) => fromDollars(toDollars(charge) * part)

/** Reads the number at the start and ignores the words after it. An unclear number, such as "12,50", doesn't count. */
function readTip(text: string): Cents | undefined {
  const [number] = text.trim().match(/^-?[\d.,]+/) ?? []
  if (!number) return undefined
  const { value, problem } = readPrice(number.replace('-', ''))
  if (problem || value === undefined) return undefined
  return number.startsWith('-') ? cents(-value) : value
}

/** The tip shown while the client is choosing. */
export const previewTip = ({ part, typed }: TipChoice, charge: Cents): Cents =>
  part === undefined ? (readTip(typed) ?? cents(0)) : partOf(charge, part)

type Refusal = { title: string; message: string }

/** The tip that the client has chosen, or why it can't be accepted. */
export function selectTip(
  { part, typed }: TipChoice,
  chargeAmount: Cents,
  settings: TippingSettings,
): TipSelection | Refusal {
  const select = (tipAmount: Cents, meta: TipSelection['meta']) =>
    refuseTip(tipAmount, settings) ?? { tipAmount, meta, chargeAmount }
  if (part !== undefined) return select(partOf(chargeAmount, part), { type: 'percentage', value: part })
  if (typed.trim()) {
    const tip = readTip(typed)
    if (tip === undefined) return { title: 'Invalid Amount', message: 'Enter a valid custom tip amount.' }
    return select(tip, { type: 'custom', value: tip })
  }
  if (settings.show_no_tip_option) return select(cents(0), { type: 'none' })
  return { title: 'Tip Required', message: 'Select a tip option or enter a custom amount.' }
}

function refuseTip(tip: Cents, { min_tip_amount, max_tip_amount }: TippingSettings): Refusal | undefined {
  const least = cents(min_tip_amount ?? 0)
  const most = cents(max_tip_amount ?? 0)
  if (tip < 0) return { title: 'Invalid Amount', message: 'Tip amount cannot be negative.' }
  if (least > 0 && tip < least) {
    return { title: 'Minimum Tip Not Met', message: `Please enter a tip of at least $${priceText(least)}.` }
  }
  if (most > 0 && tip > most) {
    return { title: 'Maximum Tip Exceeded', message: `Please enter a tip of $${priceText(most)} or less.` }
  }
}

/** The amounts as the server expects them. */
export function toRequest({ tipAmount, chargeAmount, meta }: TipSelection) {
  const tip: PaymentTipDetails = {
    tipAmount,
    baseAmount: chargeAmount,
    ...(meta.type !== 'none' && { tipType: meta.type }),
    ...(meta.type === 'percentage' && { tipPercentage: Math.round(meta.value * 100) }),
  }
  return { totalAmount: cents(chargeAmount + tipAmount), tip }
}
