/*
 * Turns one payment record into the props of a `MoneyRow`. A record for which `getClientInitials`
 * gives nothing shows a smile icon in place of initials, and the caller decides through `onPress`
 * what a tap opens.
 */
import Feather from '@expo/vector-icons/Feather'
import { format } from 'date-fns/format'
import { Colors } from '@/constants/colors'
import type { TransactionRecord } from '@/services/money/transactions'
import { formatMoney } from '@/utils/money'
import { ThemedText } from '../ui/text/themed-text'
import { getClientInitials, getTransactionLabel } from './describe-transaction'
import { MoneyRow } from './money-row'

type Props = { transaction: TransactionRecord; onPress(): void }

/** A payment in a list. The plus sign appears once it has been paid. */
export function TransactionItem({ transaction, onPress }: Props) {
  // `paid` decides two things at once: a paid record gets the plus sign and no note, an unpaid one
  // gets a bare amount and "Pending".
  const { client_name, updated_at, total_amount, paid } = transaction
  const initials = getClientInitials(client_name)
  return (
    <MoneyRow
      avatar={
        initials ? (
          <ThemedText type="label" color="primaryDark" weight="600">
            {initials}
          </ThemedText>
        ) : (
          <Feather name="smile" size={20} color={Colors.primaryDark} />
        )
      }
      title={getTransactionLabel(transaction)}
      who={client_name}
      when={format(updated_at, 'MMM d')}
      amount={(paid ? '+' : '') + formatMoney(total_amount)}
      note={paid ? undefined : 'Pending'}
      onPress={onPress}
    />
  )
}
