/*
 * Reads and saves the one address a user has, and keeps the last answer on the phone. Both
 * requests return the same columns, so either result fits BusinessAddress.
 */
import { isLike } from '@/utils/records'
import { keptUnder } from '../backend/last-answer'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('businessAddress')

/** Where clients find her. */
export type BusinessAddress = Omit<Row<'business_addresses'>, 'id' | 'user_id'>

/**
 * Also the pattern that a stored address is compared with in lastAddress, so a field added here
 * changes which stored entries are accepted.
 */
export const defaultAddress: BusinessAddress = {
  street_address: '',
  apartment_suite: '',
  city: '',
  state: '',
  postal_code: '',
  country: '',
  hide_street_address: false,
}

const columns = 'street_address, apartment_suite, city, state, postal_code, country, hide_street_address'

export const lastAddress = keptUnder<BusinessAddress>('businessAddress', stored =>
  isLike(defaultAddress, stored) ? stored : undefined,
)

export const fetchAddress = (userId: string): Promise<BusinessAddress> =>
  operation('fetchAddress', { userId }, async () => {
    const { data } = await supabase
      .from('business_addresses')
      .select(columns)
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data ?? defaultAddress
  })

export const saveAddress = (userId: string, changes: Partial<BusinessAddress>): Promise<BusinessAddress> =>
  operation('saveAddress', { userId }, async () => {
    // A second save updates the row with this user_id instead of adding another. The id comes
    // after the changes, so nothing in them can replace it.
    const { data } = await supabase
      .from('business_addresses')
      .upsert({ ...changes, user_id: userId }, { onConflict: 'user_id' })
      .select(columns)
      .single()
      .throwOnError()
    return data
  })
