/*
 * Draws the bill as a card: the caller's own lines come first, then a divider, then the rows taken
 * from `amounts`, with the total last. The sums arrive ready in cents, and only their sign changes
 * here, so that a deposit, an earlier payment and a discount read as deductions. The card keeps no
 * state. Adding or removing a discount goes to the caller, whose next render brings both the new
 * `discount` and the new `amounts`.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { cents, formatMoney, type PaymentDiscount, toDollars } from '@/utils/money'
import { Button } from '../ui/buttons/button'
import { TitledCard } from '../ui/surfaces/titled-card'
import { AmountRow } from './amount-row'
import type { Amounts } from './amounts'

type Props = {
  /** The lines of the bill. */
  children: ReactNode
  amounts: Amounts
  /**
   * Decides between the discount row and the button that adds one. The row's label comes from here
   * but its sum from `amounts.discount`, so both must belong to the same calculation.
   */
  discount?: PaymentDiscount
  /** True once nothing is left to discount. */
  isPaid?: boolean
  onAddDiscount(): void
  onRemoveDiscount(): void
}

/**
 * `value` is a plain percentage for one type and cents for the other: 20 reads "20%", while 750
 * cents read "$7.5".
 */
const discountText = ({ type, value }: PaymentDiscount) =>
  type === 'percentage' ? `${value}%` : `$${toDollars(value)}`

/** What the client pays, and how it adds up. */
export const PaymentSummary = ({
  children,
  amounts,
  discount,
  isPaid,
  onAddDiscount,
  onRemoveDiscount,
}: Props) => (
  <TitledCard title="Payment Summary" style={styles.card}>
    {children}
    <View style={styles.divider} />
    <AmountRow label="Subtotal" amount={formatMoney(amounts.subtotal)} />
    <AmountRow label="Processing Fee" amount={formatMoney(amounts.fee)} />
    {amounts.phoneFee > 0 && <AmountRow label="Tap to Pay Fee" amount={formatMoney(amounts.phoneFee)} />}
    {amounts.deposit > 0 && (
      <AmountRow label="Deposit Paid" amount={formatMoney(cents(-amounts.deposit))} color={Colors.success} />
    )}
    {amounts.paidBefore > 0 && (
      <AmountRow
        label="Already Paid"
        amount={formatMoney(cents(-amounts.paidBefore))}
        color={Colors.success}
      />
    )}
    {discount ? (
      <AmountRow
        label={`Discount (${discountText(discount)})`}
        amount={formatMoney(cents(-amounts.discount))}
        remove={{ label: 'Remove discount', onPress: onRemoveDiscount }}
      />
    ) : (
      <Button
        kind="plain"
        label="Add a Discount"
        disabled={isPaid}
        onPress={onAddDiscount}
        style={styles.link}
      />
    )}
    <AmountRow label="Total" amount={formatMoney(amounts.total)} isTotal />
  </TitledCard>
)

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.cardHighlight },
  divider: { height: 1, backgroundColor: Colors.borderLight },
  link: { alignSelf: 'flex-start', minHeight: 40, paddingHorizontal: 0, paddingVertical: spacing.xs },
})
