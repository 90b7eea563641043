import { router } from 'expo-router'
import { showAlert } from '@/platform/alert'
import { type PaymentDiscount, priceText } from '@/utils/money'
import { type Amounts, refuseDiscount } from './amounts'
import { useSelected } from './use-selected'

/** Opens the sheet for a discount and takes it, unless it has become too high meanwhile. */
export function useDiscountSheet(
  { subtotal, limits }: Amounts,
  onChange: (discount: PaymentDiscount) => void,
) {
  const expect = useSelected('addDiscountSelected', chosen => {
    const refusal = refuseDiscount(chosen, limits)
    if (refusal) showAlert('Invalid Discount', refusal)
    else onChange(chosen)
  })
  return () => {
    expect()
    router.push({
      pathname: '/main/payment/add-discount',
      params: {
        subtotal: priceText(subtotal),
        maxFixedDiscount: priceText(limits.fixed),
        maxPercent: limits.percent.toFixed(2),
      },
    })
  }
}
