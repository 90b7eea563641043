/*
 * Reads and saves how a professional asks for tips. Rows from either direction go through
 * toSettings, so callers get a delay in minutes even where the row holds null. If there is no row
 * yet, a read returns the defaults without storing them.
 */
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('tippingSettings')

/** How her clients are asked for a tip. Amounts are in cents. */
export type TippingSettings = Omit<Row<'tipping_settings'>, 'user_id' | 'link_sent_time'> & {
  /** Minutes after the payment. */
  link_sent_time: number
}

/** These apply until she changes them. The database gives new rows the same values. */
const DEFAULT_TIPPING_SETTINGS: TippingSettings = {
  enabled: false,
  tipping_method: null,
  min_tip_amount: 0,
  max_tip_amount: 50_000,
  allow_custom_amount: true,
  custom_message: 'Thank you for your business! Tips are greatly appreciated 💝',
  show_no_tip_option: true,
  link_sent_time: 5,
}

/**
 * `??` replaces a missing delay only: null reads as 5 minutes, while 0 stays 0.
 */
const toSettings = (row: Row<'tipping_settings'>): TippingSettings => ({
  ...row,
  link_sent_time: row.link_sent_time ?? DEFAULT_TIPPING_SETTINGS.link_sent_time,
})

export const fetchTippingSettings = (userId: string): Promise<TippingSettings> =>
  operation('fetchTippingSettings', { userId }, async () => {
    const { data } = await supabase
      .from('tipping_settings')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data ? toSettings(data) : DEFAULT_TIPPING_SETTINGS
  })

export const saveTippingSettings = (
  userId: string,
  changes: Partial<TippingSettings>,
): Promise<TippingSettings> =>
  operation('saveTippingSettings', { userId }, async () => {
    // The id after the changes wins over one among them. The answer is the whole stored row, not
    // just what was sent.
    const { data } = await supabase
      .from('tipping_settings')
      .upsert({ ...changes, user_id: userId })
      .select()
      .single()
      .throwOnError()
    return toSettings(data)
  })
