declare const unit: unique symbol

/** Whole cents, for everything we calculate or charge. Rows and request bodies often hold dollars. */
export type Cents = number & { readonly [unit]: 'cents' }

/** For a number that is already in whole cents, such as `price_cents` in a row. */
export const cents = (amount: number) => amount as Cents

/** Removes rounding errors: 8.63 * 100 is 863.0000000000001, and 1.005 * 100 is 100.49999999999999. */
const withoutTrace = (amount: number) => Number(amount.toFixed(6))

export const fromDollars = (dollars: number) => cents(Math.round(withoutTrace(dollars * 100)))

export const toDollars = (amount: Cents) => amount / 100

/** The text in a price field: "45.50". */
export const priceText = (amount: Cents) => toDollars(amount).toFixed(2)

/** With commas between the thousands: "1,234.50". */
export const groupedText = (amount: Cents) =>
  toDollars(amount).toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** The text she reads: "$1234.50", in the short form "$1234.5", grouped "$1,234.50". */
export function formatMoney(amount: Cents, { short = false, grouped = false } = {}): string {
  const size = cents(Math.abs(amount))
  const text = short ? toDollars(size) : grouped ? groupedText(size) : priceText(size)
  return `${amount < 0 ? '-' : ''}$${text}`
}

export type ServiceType = 'inPerson' | 'online' | 'tapToPay'

/** Who pays the card fee: she, or the client on top of the price. */
export type Payer = 'on_you' | 'on_client'

export type ProcessingFeeRate = { percent: number; flatFeeCents: number }

/** `fee_type` 1: she pays the card fee. Anything else: the client does. */
export type FeePreference = { fee_type?: number }

/** A percentage of the subtotal, or a fixed amount. */
export type PaymentDiscount = { type: 'percentage'; value: number } | { type: 'fixed'; value: Cents }

export type DepositInfo = { paid: boolean; amount: Cents | null }

const standardRate = { percent: 2.9, flatFeeCents: 35 }

const processingFees: Record<ServiceType, Record<Payer, ProcessingFeeRate>> = {
  inPerson: { on_you: standardRate, on_client: standardRate },
  online: { on_you: standardRate, on_client: { percent: 3.5, flatFeeCents: 35 } },
  tapToPay: { on_you: standardRate, on_client: standardRate },
}

/** The extra fee for every card held to a phone. The server adds it. */
export const tapToPayFee = cents(10)

/** Rounds up to whole cents, ignoring mere rounding errors. */
export const roundUp = (amount: number) => cents(Math.ceil(withoutTrace(amount)))

export function getProcessingFee(serviceType: ServiceType, payer: Payer): ProcessingFeeRate {
  const rate = processingFees[serviceType]?.[payer]
  if (!rate) throw new Error(`There is no processing fee for "${serviceType}" and "${payer}".`)
  return rate
}

/** A rate as she reads it: "2.9% + $0.35". */
export const formatFeeText = ({ percent, flatFeeCents }: ProcessingFeeRate) =>
  `${percent}% + ${formatMoney(cents(flatFeeCents))}`

/** What the card fee adds to the client's payment. */
export function calculateProcessingFee(
  subtotal: Cents,
  { fee_type }: FeePreference,
  serviceType: ServiceType = 'online',
): Cents {
  if (fee_type === 1) return cents(0)
  const { percent, flatFeeCents } = getProcessingFee(serviceType, 'on_client')
  return roundUp((subtotal * percent) / 100 + flatFeeCents)
}

export const calculateTotal = (subtotal: Cents, preference: FeePreference, serviceType?: ServiceType) =>
  cents(subtotal + calculateProcessingFee(subtotal, preference, serviceType))

export function calculateDiscountAmount(subtotal: Cents, discount: PaymentDiscount | null): Cents {
  if (!discount) return cents(0)
  return discount.type === 'percentage' ? roundUp((subtotal * discount.value) / 100) : discount.value
}

/** The part of the price that she has already received. */
export const getDepositAmount = (deposit: DepositInfo | null) => (deposit?.paid && deposit.amount) || cents(0)

/** What is left of the price, without the fee. */
export const calculateRawTotal = (
  subtotal: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
) => cents(Math.max(subtotal - calculateDiscountAmount(subtotal, discount) - getDepositAmount(deposit), 0))

/**
 * What the client still has to pay. The fee is calculated from the full subtotal, but where nothing is left of the
 * price, there is none.
 */
export function calculateFinalAmount(
  subtotal: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
  preference: FeePreference,
  serviceType?: ServiceType,
): Cents {
  const left = calculateRawTotal(subtotal, discount, deposit)
  return left > 0 ? cents(left + calculateProcessingFee(subtotal, preference, serviceType)) : left
}
