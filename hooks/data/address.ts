/*
 * Reads and changes the business address through one query per user, so both use the same key.
 */
import { queryOptions } from '@tanstack/react-query'
import { type BusinessAddress, fetchAddress, lastAddress, saveAddress } from '@/services/account/address'
import { keepSaved } from './keep-saved'
import { kept } from './last-answer'

export const addressQuery = (userId: string) =>
  kept(
    queryOptions({ queryKey: ['businessAddress', userId], queryFn: () => fetchAddress(userId) }),
    lastAddress,
  )

/**
 * saveAddress is called first, and keepSaved receives what it returns.
 */
export const changeAddress = (userId: string, changes: Partial<BusinessAddress>) =>
  keepSaved(addressQuery(userId), saveAddress(userId, changes))
