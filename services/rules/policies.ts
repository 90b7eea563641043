/*
 * Reads and saves the policies row of a professional, and converts it to the form she edits. Texts
 * without content are '' while she edits and null in the table: savePolicies turns blanks into
 * null, and toBusinessPolicies turns null back into ''. A missing row reaches the editor as the
 * defaults.
 */
import { validateFeeAmount } from '@/utils/fees'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('policies')

export type Policies = Row<'policies'>

/** Her fees and deposits. Null if she has never set them, which means that she asks for none. */
export const fetchPolicies = (userId: string): Promise<Policies | null> =>
  operation('fetchPolicies', { userId }, async () => {
    const { data } = await supabase
      .from('policies')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** These apply until she changes them. The database gives new rows the same values. */
const defaultPolicies = {
  late_policy: '',
  cancellation_policy: '',
  cancellation_time_period: 24,
  cancellation_fee_type: 'percentage',
  cancellation_fee_amount: 50,
  cancellation_enabled: false,
  no_show_policy: '',
  noshow_fee_type: 'percentage',
  noshow_fee_amount: 50,
  noshow_enabled: false,
  deposit_policy: '',
  deposit_fee_type: 'percentage',
  deposit_fee_amount: 50,
  deposit_enabled: false,
}

/** Her policies in the form in which she edits them. */
export type BusinessPolicies = typeof defaultPolicies

/**
 * An unset amount counts as 50 before the check against its fee type, but 0 goes in as 0.
 */
const amountOf = (amount: number | null, feeType: string) => validateFeeAmount(amount ?? 50, feeType)

/**
 * Without a row, callers share the one defaultPolicies object, so they must not change it in
 * place.
 */
export const toBusinessPolicies = (row: Policies | null): BusinessPolicies =>
  row
    ? {
        ...row,
        late_policy: row.late_policy ?? '',
        cancellation_policy: row.cancellation_policy ?? '',
        no_show_policy: row.no_show_policy ?? '',
        deposit_policy: row.deposit_policy ?? '',
        cancellation_fee_amount: amountOf(row.cancellation_fee_amount, row.cancellation_fee_type),
        noshow_fee_amount: amountOf(row.noshow_fee_amount, row.noshow_fee_type),
        deposit_fee_amount: amountOf(row.deposit_fee_amount, row.deposit_fee_type),
      }
    : defaultPolicies

export const savePolicies = (userId: string, changes: Partial<BusinessPolicies>): Promise<Policies> =>
  operation('savePolicies', { userId }, async () => {
    // Numbers and booleans pass unchanged, so 0 and false are stored, while a text of two spaces
    // is trimmed and becomes null.
    const columns = Object.entries(changes).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.trim() || null : value,
    ])
    // Her id comes after the changes, so nothing in them can redirect the write. Columns that
    // aren't sent keep their stored values.
    const { data } = await supabase
      .from('policies')
      .upsert({ ...Object.fromEntries(columns), user_id: userId }, { onConflict: 'user_id' })
      .select()
      .single()
      .throwOnError()
    return data
  })
