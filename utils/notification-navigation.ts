import { isRecord, parseJson, type UnknownRecord } from './records'

/** The screen that a pressed notification asks for, and the tab to open before it. */
export type NavigationIntent = {
  target: string
  params: Record<string, string>
  tabTarget?: string
}

const paymentsTab = '/main/(tabs)/payments'
const transactionDetails = `${paymentsTab}/transaction-details`

/** Push messages carry nothing but text, so an object may arrive as its JSON. */
function asRecord(value: unknown): UnknownRecord | undefined {
  const read = typeof value === 'string' ? parseJson(value) : value
  return isRecord(read) ? read : undefined
}

const firstText = (record: UnknownRecord, names: string[]) =>
  names
    .map(name => record[name])
    .find((value): value is string => typeof value === 'string' && value.trim() !== '')

/** Route parameters are text. Those in flat form are the fields whose names begin with `prefix`. */
function paramsOf(record: UnknownRecord, prefix = ''): Record<string, string> {
  const fields = Object.entries(record).filter(
    ([name, value]) => name.startsWith(prefix) && name !== prefix && value !== null && value !== undefined,
  )
  return Object.fromEntries(
    fields.map(([name, value]) => [
      name.slice(prefix.length),
      typeof value === 'object' ? JSON.stringify(value) : String(value),
    ]),
  )
}

const flatPrefix = 'navigation_params_'

const tabTargetOf = (record: UnknownRecord) =>
  firstText(record, ['tabTarget', 'tab_target', 'navigation_tab_target', 'navigation_tabTarget'])

const tabOf = (target: string) =>
  [paymentsTab, '/main/payment/transactions'].some(start => target.startsWith(start))
    ? paymentsTab
    : undefined

/** The screen of one payment, with everything that the message says about it. */
function paymentIntent(data: UnknownRecord): NavigationIntent {
  const id = data.payment_id ?? data.paymentId ?? data.id ?? data.transaction_id ?? data.transactionId
  const payment =
    asRecord(
      data.transaction || data.payment || data.payload || data.payment_payload || data.transaction_payload,
    ) ?? data
  const plain = Object.entries(payment).filter(([, value]) => typeof value !== 'object')
  return {
    target: transactionDetails,
    params: { ...(id ? { id: String(id) } : {}), ...paramsOf(Object.fromEntries(plain)) },
    tabTarget: paymentsTab,
  }
}

function extractNavigationFromData(data: UnknownRecord): NavigationIntent | undefined {
  const navigation = asRecord(data.navigation) ?? {}
  const tabTarget = tabTargetOf(data)
  const target = firstText(navigation, ['target'])
  if (target) {
    return {
      target,
      params: { ...paramsOf(asRecord(navigation.params) ?? {}), ...paramsOf(navigation, flatPrefix) },
      tabTarget: tabTarget ?? tabTargetOf(navigation) ?? tabOf(target),
    }
  }

  const kind = String(data.type || data.notification_type || '').toLowerCase()
  if (['payment', 'deposit', 'payout'].some(word => kind.includes(word))) return paymentIntent(data)

  const flatTarget = firstText(data, ['navigation_target'])
  if (flatTarget) return { target: flatTarget, params: paramsOf(data, flatPrefix), tabTarget }

  const bareTarget = firstText(data, ['screen', 'route', 'pathname', 'path'])
  return bareTarget ? { target: bareTarget, params: {}, tabTarget } : undefined
}

/** Where the fields of a push message lead. Nothing: she sees the list of her notifications. */
export function getNavigationIntent(data: UnknownRecord): NavigationIntent | undefined {
  const intent = extractNavigationFromData(data)
  // A payment opens within the payments tab, whichever of its two addresses the message names.
  if (intent?.target.includes('/payment/transactions/transaction-details')) {
    return { ...intent, target: transactionDetails, tabTarget: paymentsTab }
  }
  if (intent?.target.includes('/payments/transaction-details')) return { ...intent, tabTarget: paymentsTab }
  return intent
}
