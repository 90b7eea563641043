import { showAlert } from '@/platform/alert'
import { findPaid, forgetPayments, type OpenPayment } from '@/services/money/open-payments'
import { formatMoment } from '@/utils/dates'
import { formatMoney } from '@/utils/money'
import { refreshMoney } from './balance'
import { refreshTextBalance } from './texts'

function describe({ kind, amount, at }: OpenPayment): string {
  const sum = formatMoney(amount)
  const time = formatMoment(new Date(at).toISOString())
  if (kind === 'payment') return `A client’s card payment of ${sum} went through (${time}).`
  if (kind === 'texts') return `Your payment of ${sum} for texts went through (${time}).`
  return `Your transfer of ${sum} is on its way to your bank (${time}).`
}

/**
 * Tells her of payments that went through although no answer came. Call this before anything new is charged or sent:
 * if it returns true, she has to read that first. It fails if the last payment is unclear and could be made twice.
 */
export async function tellOfPaid(userId: string, next?: 'charged' | 'sent'): Promise<boolean> {
  const paid = await findPaid(userId, next)
  if (!paid.length) return false
  refreshMoney(userId)
  void refreshTextBalance(userId)
  const lines = paid.map(describe)
  if (next) lines.push(`Nothing was ${next} now.`)
  // If the app is closed before she has read it, she is told again.
  showAlert('Payment confirmed', lines.join('\n'), [
    { text: 'OK', onPress: () => void forgetPayments(userId, ...paid) },
  ])
  return true
}
