declare const unit: unique symbol

/** Whole cents: all that is reckoned with or charged. Rows and request bodies often hold dollars. */
export type Cents = number & { readonly [unit]: 'cents' }

/** For a number that is whole cents already, such as `price_cents` of a row. */
export const cents = (amount: number) => amount as Cents

/** Binary fractions leave a trace: 8.63 * 100 is 863.0000000000001, and 1.005 * 100 is 100.49999999999999. */
const withoutTrace = (amount: number) => Number(amount.toFixed(6))

export const fromDollars = (dollars: number) => cents(Math.round(withoutTrace(dollars * 100)))

export const toDollars = (amount: Cents) => amount / 100

/** As a price field holds it: "45.50". */
export const priceText = (amount: Cents) => toDollars(amount).toFixed(2)

/** As she reads it: "$45.50", or where it is short "$45.5" and "$45". */
export function formatMoney(amount: Cents, { short = false } = {}): string {
  const size = cents(Math.abs(amount))
  return `${amount < 0 ? '-' : ''}$${short ? toDollars(size) : priceText(size)}`
}

export type ServiceType = 'inPerson' | 'online' | 'tapToPay'

/** Who bears the card fee: she, or the client on top of the price. */
export type Payer = 'on_you' | 'on_client'

export type ProcessingFeeRate = { percent: number; flatFeeCents: number }

/** `fee_type` 1: she pays the card fee. Anything else: the client does. */
export type FeePreference = { fee_type?: number }

/** A percentage of the subtotal, or the amount itself. */
export type PaymentDiscount = { type: 'percentage'; value: number } | { type: 'fixed'; value: Cents }

export type DepositInfo = { paid: boolean; amount: Cents | null }

const standardRate = { percent: 2.9, flatFeeCents: 35 }

export const FEE_CONFIG: { processing: Record<ServiceType, Record<Payer, ProcessingFeeRate>> } = {
  processing: {
    inPerson: { on_you: standardRate, on_client: standardRate },
    online: { on_you: standardRate, on_client: { percent: 3.5, flatFeeCents: 35 } },
    tapToPay: { on_you: standardRate, on_client: standardRate },
  },
}

/** What each card costs that is held to a phone. The server adds it. */
export const tapToPayFee = cents(10)

/** Only a real fraction of a cent rounds up. */
export const roundUp = (amount: number) => cents(Math.ceil(withoutTrace(amount)))

export function getProcessingFee(serviceType: ServiceType, payer: Payer): ProcessingFeeRate {
  const rate = FEE_CONFIG.processing[serviceType]?.[payer]
  if (!rate) throw new Error(`There is no processing fee for "${serviceType}" and "${payer}".`)
  return rate
}

/** As she reads a rate: "2.9% + $0.35". */
export const formatFeeText = ({ percent, flatFeeCents }: ProcessingFeeRate) =>
  `${percent}% + ${formatMoney(cents(flatFeeCents))}`

export const getProcessingFeeFromFeeType = (serviceType: ServiceType, feeType?: number) =>
  getProcessingFee(serviceType, feeType === 1 ? 'on_you' : 'on_client')

/** What the card fee adds to the client's payment. */
export function calculateProcessingFee(
  subtotal: Cents,
  { fee_type }: FeePreference,
  serviceType: ServiceType = 'online',
): Cents {
  if (fee_type === 1) return cents(0)
  const { percent, flatFeeCents } = getProcessingFeeFromFeeType(serviceType, fee_type)
  return roundUp((subtotal * percent) / 100 + flatFeeCents)
}

export const calculateTotal = (subtotal: Cents, preference: FeePreference, serviceType?: ServiceType) =>
  cents(subtotal + calculateProcessingFee(subtotal, preference, serviceType))

export function calculateDiscountAmount(subtotal: Cents, discount: PaymentDiscount | null): Cents {
  if (!discount) return cents(0)
  return discount.type === 'percentage' ? roundUp((subtotal * discount.value) / 100) : discount.value
}

/** What she has already received of the price. */
export const getDepositAmount = (deposit: DepositInfo | null) => (deposit?.paid && deposit.amount) || cents(0)

const amountDue = (
  subtotal: Cents,
  fee: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
) =>
  cents(Math.max(subtotal + fee - calculateDiscountAmount(subtotal, discount) - getDepositAmount(deposit), 0))

/** What the client still has to pay. The fee is that of the full subtotal. */
export const calculateFinalAmount = (
  subtotal: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
  preference: FeePreference,
  serviceType?: ServiceType,
) => amountDue(subtotal, calculateProcessingFee(subtotal, preference, serviceType), discount, deposit)

/** The same without any fee. */
export const calculateRawTotal = (
  subtotal: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
) => amountDue(subtotal, cents(0), discount, deposit)

export const preparePaymentData = (
  subtotal: Cents,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
  preference: FeePreference,
  serviceType?: ServiceType,
) => ({
  totalAmount: calculateFinalAmount(subtotal, discount, deposit, preference, serviceType),
  feeAmount: calculateProcessingFee(subtotal, preference, serviceType),
  feeType: preference.fee_type,
})
