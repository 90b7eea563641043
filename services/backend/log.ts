import { diagnostics } from '@/platform/diagnostics'
import type { EventParameters } from '@/platform/diagnostics/types'

type Extra = Record<string, unknown>

/** Removes e-mail addresses and phone numbers, which a server's message may repeat. */
const withoutContactData = (text: string) =>
  text
    .replace(/[\w.+-]+@[\w-]+\.[\w.]+/g, '<email>')
    .replace(/\+?\(?\b\d{3}\)?[ .-]?\d{3}[ .-]?\d{4,5}\b/g, '<phone>')

/** The `details` of a database error quote the refused row, which may contain a client's data. */
const withoutDetails = (key: string, value: unknown) => (key === 'details' ? undefined : value)

function asError(error: unknown, place: string): Error {
  const message =
    error instanceof Error ? error.message : `${place}: ${JSON.stringify(error, withoutDetails)}`
  const clean = withoutContactData(message)
  return error instanceof Error && clean === message ? error : new Error(clean)
}

const asText = (value: unknown) =>
  value === null || typeof value !== 'object' ? String(value) : JSON.stringify(value)

export async function startReporting(): Promise<void> {
  try {
    await diagnostics.start()
    console.log('✅ Crashlytics initialized')
  } catch (error) {
    console.error('❌ Failed to initialize Crashlytics:', error)
  }
}

/** Several functions may report the same failure on its way to the screen. */
const alreadyReported = new WeakSet<Error>()

/** Reports an error, but only once. Pass the function and the ids, never names, phone numbers or tokens. */
export async function logAppError(
  error: unknown,
  place: string,
  component: string,
  userId?: string | null,
  extra: Extra = {},
): Promise<void> {
  try {
    if (error instanceof Error) {
      if (alreadyReported.has(error) || alreadyReported.has(error.cause as Error)) return
      alreadyReported.add(error)
    }
    const reported = asError(error, place)
    console.error(`❌ [${place}]`, reported)
    const attributes = {
      error: place,
      platform: 'android',
      component,
      ...(userId && { user_id: userId }),
      ...extra,
    }
    for (const [name, value] of Object.entries(attributes))
      await diagnostics.setAttribute(name, asText(value))
    diagnostics.recordError(reported)
  } catch (failure) {
    console.error('❌ Failed to log error to Crashlytics:', failure)
  }
}

/** Adds a line to the log that comes with a crash report. Begin it with the module's area and a colon. */
export function breadcrumb(line: string): void {
  try {
    diagnostics.addBreadcrumb(line)
  } catch (failure) {
    console.error('❌ Failed to log message to Crashlytics:', failure)
  }
}

export async function logAnalyticsEvent(
  name: string,
  parameters: EventParameters,
  userId?: string | null,
): Promise<void> {
  try {
    breadcrumb(`Analytics: ${name} - ${JSON.stringify(parameters)}`)
    if (userId) await diagnostics.setUser(userId)
    await diagnostics.logEvent(name, parameters)
  } catch (error) {
    await logAppError(error, 'logAnalyticsEvent', 'errorLogger', userId, { event_name: name, parameters })
  }
}

/** Logs one of Facebook's app events, by the name that Facebook has for it. */
export async function logAppEvent(name: string, parameters: Record<string, string>): Promise<void> {
  try {
    await diagnostics.logAppEvent(name, parameters)
  } catch (error) {
    await logAppError(error, 'logAppEvent', 'errorLogger', null, { event_name: name, parameters })
  }
}
