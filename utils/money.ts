/** What a client is charged. Amounts are dollars, and every result is a whole number of cents. */

export type ServiceType = 'inPerson' | 'online' | 'tapToPay'

/** Who bears the card fee: she, or the client on top of the price. */
export type Payer = 'on_you' | 'on_client'

export type ProcessingFeeRate = { percent: number; flatFeeCents: number }

/** `fee_type` 1: she pays the card fee. Anything else: the client does. */
export type FeePreference = { fee_type?: number }

export type PaymentDiscount = {
  type: 'percentage' | 'fixed'
  /** percent of the subtotal, or dollars */
  value: number
}

export type DepositInfo = {
  paid: boolean
  /** cents */
  amount: number | null
}

const standardRate = { percent: 2.9, flatFeeCents: 35 }

export const FEE_CONFIG: { processing: Record<ServiceType, Record<Payer, ProcessingFeeRate>> } = {
  processing: {
    inPerson: { on_you: standardRate, on_client: standardRate },
    online: { on_you: standardRate, on_client: { percent: 3.5, flatFeeCents: 35 } },
    tapToPay: { on_you: standardRate, on_client: standardRate },
  },
}

/** Only a real fraction of a cent rounds up, not the trace of a binary one: 8.63 * 100 is 863.0000000000001. */
const centsUp = (cents: number) => Math.ceil(Number(cents.toFixed(6)))

export const roundUp = (amount: number) => centsUp(amount * 100) / 100

export function getProcessingFee(serviceType: ServiceType, payer: Payer): ProcessingFeeRate {
  const rate = FEE_CONFIG.processing[serviceType]?.[payer]
  if (!rate) throw new Error(`There is no processing fee for "${serviceType}" and "${payer}".`)
  return rate
}

export const getProcessingFeeFromFeeType = (serviceType: ServiceType, feeType?: number) =>
  getProcessingFee(serviceType, feeType === 1 ? 'on_you' : 'on_client')

/** What the card fee adds to the client's payment. */
export function calculateProcessingFee(
  subtotal: number,
  { fee_type }: FeePreference,
  serviceType: ServiceType = 'online',
): number {
  if (fee_type === 1) return 0
  const { percent, flatFeeCents } = getProcessingFeeFromFeeType(serviceType, fee_type)
  // Dollars times percent are cents.
  return centsUp(subtotal * percent + flatFeeCents) / 100
}

export const calculateTotal = (subtotal: number, preference: FeePreference, serviceType?: ServiceType) =>
  roundUp(subtotal + calculateProcessingFee(subtotal, preference, serviceType))

export function calculateDiscountAmount(subtotal: number, discount: PaymentDiscount | null): number {
  if (!discount) return 0
  return discount.type === 'percentage' ? centsUp(subtotal * discount.value) / 100 : roundUp(discount.value)
}

/** What she has already received of the price. */
export const getDepositAmount = (deposit: DepositInfo | null) =>
  deposit?.paid ? (deposit.amount ?? 0) / 100 : 0

const amountDue = (
  subtotal: number,
  fee: number,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
) =>
  Math.max(
    roundUp(subtotal + fee - calculateDiscountAmount(subtotal, discount) - getDepositAmount(deposit)),
    0,
  )

/** What the client still has to pay. The fee is that of the full subtotal. */
export const calculateFinalAmount = (
  subtotal: number,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
  preference: FeePreference,
  serviceType?: ServiceType,
) => amountDue(subtotal, calculateProcessingFee(subtotal, preference, serviceType), discount, deposit)

/** The same without any fee. */
export const calculateRawTotal = (
  subtotal: number,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
) => amountDue(subtotal, 0, discount, deposit)

export const preparePaymentData = (
  subtotal: number,
  discount: PaymentDiscount | null,
  deposit: DepositInfo | null,
  preference: FeePreference,
  serviceType?: ServiceType,
) => ({
  totalAmount: calculateFinalAmount(subtotal, discount, deposit, preference, serviceType),
  feeAmount: calculateProcessingFee(subtotal, preference, serviceType),
  feeType: preference.fee_type,
})
