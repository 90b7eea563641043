import { useChoice } from '@/hooks/use-choice'
import { showAlert } from '@/platform/alert'
import type { PaymentDiscount } from '@/utils/money'
import { type Amounts, refuseDiscount } from './amounts'

/** Opens the discount sheet. The bill may have changed by the time she applies one, so its limits are checked again. */
export const useDiscountSheet = (amounts: Amounts, onChange: (discount: PaymentDiscount) => void) =>
  useChoice('/main/payment/add-discount', amounts, discount => {
    const refusal = refuseDiscount(discount, amounts.limits)
    if (refusal) showAlert('Invalid Discount', refusal)
    else onChange(discount)
  })
