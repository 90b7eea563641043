import { queryOptions } from '@tanstack/react-query'
import { type BusinessAddress, fetchAddress, saveAddress } from '@/services/account/address'
import { keepSaved } from './keep-saved'

export const addressQuery = (userId: string) =>
  queryOptions({ queryKey: ['businessAddress', userId], queryFn: () => fetchAddress(userId) })

export const changeAddress = (userId: string, changes: Partial<BusinessAddress>) =>
  keepSaved(addressQuery(userId), saveAddress(userId, changes))
