import { isLike } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('businessAddress')

/** Where clients find her. */
export type BusinessAddress = Omit<Row<'business_addresses'>, 'id' | 'user_id'>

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

const copyKey = 'businessAddress'

/** As it was last read or saved; undefined before the first time. */
export async function recallAddress(): Promise<BusinessAddress | undefined> {
  const copy = await readEntry(copyKey)
  return isLike(defaultAddress, copy) ? copy : undefined
}

export const fetchAddress = (userId: string): Promise<BusinessAddress> =>
  operation('fetchAddress', { userId }, async () => {
    const { data } = await supabase
      .from('business_addresses')
      .select(columns)
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    const address = data ?? defaultAddress
    await writeEntry(copyKey, address)
    return address
  })

export const saveAddress = (userId: string, changes: Partial<BusinessAddress>): Promise<BusinessAddress> =>
  operation('saveAddress', { userId }, async () => {
    const { data } = await supabase
      .from('business_addresses')
      .upsert({ ...changes, user_id: userId }, { onConflict: 'user_id' })
      .select(columns)
      .single()
      .throwOnError()
    await writeEntry(copyKey, data)
    return data
  })
