/*
 * Shows an alert that names the charged deposit as formatted money.
 */
import { showAlert } from '@/platform/alert'
import { type Cents, formatMoney } from '@/utils/money'

export const tellDepositCharged = (amount: Cents) =>
  showAlert('Deposit Charged Successfully', `A ${formatMoney(amount)} deposit has been charged.`)
