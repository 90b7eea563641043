import { Failure } from '@/utils/failure'
import { type Cents, toDollars } from '@/utils/money'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { fetchSheetParams, type PaymentSheetParams, operation as stripeOperation } from '../money/stripe-api'

const operation = operationsOf('texts')

export type TextSettings = Row<'sms_settings'>
export type TextBalance = Row<'user_balances'>

/** Which texts her clients get. */
export const fetchTextSettings = (userId: string): Promise<TextSettings> =>
  operation('fetchTextSettings', { userId }, async () => {
    const { data } = await supabase
      .from('sms_settings')
      .select()
      .eq('user_id', userId)
      .single()
      .throwOnError()
    return data
  })

export const saveTextSettings = (userId: string, changes: Partial<TextSettings>): Promise<TextSettings> =>
  operation('saveTextSettings', { userId }, async () => {
    const { data } = await supabase
      .from('sms_settings')
      .update({ ...changes, updated_at: new Date().toISOString() })
      .eq('user_id', userId)
      .select()
      .single()
      .throwOnError()
    return data
  })

/** Her prepaid balance for texts; null if she has none yet. */
export const fetchTextBalance = (userId: string): Promise<TextBalance | null> =>
  operation('fetchTextBalance', { userId }, async () => {
    const { data } = await supabase
      .from('user_balances')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Like `fetchTextBalance`, for the screens that change it. Creates an empty balance if there is none. */
export const openTextBalance = (userId: string): Promise<TextBalance> =>
  operation('openTextBalance', { userId }, async () => {
    const stored = await fetchTextBalance(userId)
    if (stored) return stored
    await supabase
      .from('user_balances')
      .upsert({ user_id: userId, balance: 0 }, { onConflict: 'user_id', ignoreDuplicates: true })
      .throwOnError()
    const { data } = await supabase
      .from('user_balances')
      .select()
      .eq('user_id', userId)
      .single()
      .throwOnError()
    return data
  })

/**
 * `dollars` is how much to top up each time her texts run low. Null switches this off. It takes the card of an earlier
 * top-up, so there has to be one.
 */
export const saveAutoReload = (userId: string, dollars: number | null): Promise<TextBalance> =>
  operation('saveAutoReload', { userId, dollars }, async () => {
    if (dollars !== null) {
      const { count } = await supabase
        .from('balance_transactions')
        .select('*', { count: 'exact', head: true })
        .match({ user_id: userId, transaction_type: 'reload' })
        .throwOnError()
      if (count === 0) throw new Failure('refused', { reason: 'noCardYet' })
    }
    const { data } = await supabase
      .from('user_balances')
      .update({
        auto_reload_enabled: dollars !== null,
        auto_reload_amount: dollars,
        updated_at: new Date().toISOString(),
      })
      .eq('user_id', userId)
      .select()
      .single()
      .throwOnError()
    return data
  })

/** Starts a top-up of her balance. The server only takes whole dollars, and saves the card for automatic top-ups. */
export const fetchBalanceReloadSheetParams = (user_id: string, amount: Cents): Promise<PaymentSheetParams> =>
  stripeOperation('fetchBalanceReloadSheetParams', { userId: user_id, amount }, () =>
    fetchSheetParams('/stripe/reload-balance', { user_id, amount: toDollars(amount), saveAsDefault: true }),
  )

export type BalanceTransaction = Row<'balance_transactions'>

/** The number of texts that were sent, and the latest changes to her balance. */
export const fetchTextActivity = (
  userId: string,
): Promise<{ sent: number; transactions: BalanceTransaction[] }> =>
  operation('fetchTextActivity', { userId }, async () => {
    const [texts, transactions] = await Promise.all([
      supabase
        .from('text_texts')
        .select('*', { count: 'exact', head: true })
        .eq('user_id', userId)
        .eq('status', 'sent')
        .throwOnError(),
      supabase
        .from('balance_transactions')
        .select()
        .eq('user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .limit(5)
        .throwOnError(),
    ])
    if (texts.count === null) throw new Error('The number of texts is missing.')
    return { sent: texts.count, transactions: transactions.data }
  })
