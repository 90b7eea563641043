import { useQuery } from '@tanstack/react-query'
import { queryClient } from '@/hooks/data/query-client'
import { readText, writeText } from '@/services/backend/device-store'
import { type PaymentMethod, toPaymentMethod } from './payment-methods'

const key = 'default_payment_method'

const methodQuery = {
  queryKey: [key],
  queryFn: async () => toPaymentMethod(await readText(key)),
  staleTime: Number.POSITIVE_INFINITY,
}

/** The payment method that she chose last. The phone remembers it for the next client. */
export const usePaymentMethod = (): PaymentMethod => useQuery(methodQuery).data ?? 'card'

export async function choosePaymentMethod(method: PaymentMethod): Promise<void> {
  await writeText(key, method)
  queryClient.setQueryData(methodQuery.queryKey, method)
}
