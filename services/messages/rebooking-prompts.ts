import { createDateFromParts } from '@/utils/dates'
import { minutesOn } from '@/utils/overlaps'
import { isRecord } from '@/utils/records'
import type { AppointmentRecord } from '../appointments/appointments'
import { withoutStandIn } from '../appointments/notices'
import { readEntry, writeEntry } from '../backend/device-store'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { fetchTextSettings } from './texts'

const operation = operationsOf('rebookingPrompts')

const minuteMs = 60_000
const dayMs = 24 * 60 * minuteMs

const withoutVisit = ['cancelled', 'declined', 'no-show', 'requested']

/** From a minute to a day after the visit. Who may not book with her isn't invited to. */
export function isEligibleForRebookingPrompt(appointment: AppointmentRecord, now: number): boolean {
  const { date, status_step, confirmed, client } = appointment
  const hasCome = confirmed && !withoutVisit.includes(status_step?.toLowerCase() ?? '')
  const end = createDateFromParts(date, `0:${minutesOn(date, appointment).end}`).getTime()
  return hasCome && !client.blocked && minuteMs <= now - end && now - end <= dayMs
}

/** When the server was asked for the text of an appointment, by its id. */
const sentEntry = 'rebookingPromptsSent'

async function readSent(now: number): Promise<Record<string, number>> {
  const stored = await readEntry(sentEntry)
  const times = Object.entries(isRecord(stored) ? stored : {})
  return Object.fromEntries(times.filter((one): one is [string, number] => now - Number(one[1]) <= dayMs))
}

let isAtWork = false

/**
 * Has the server invite the clients of the last day to come again, each of them once. What fails is tried again with the
 * next call. Tells whether any text may have gone out.
 */
export async function sendRebookingPrompts(
  userId: string,
  appointments: AppointmentRecord[],
  signal: AbortSignal,
): Promise<boolean> {
  if (isAtWork) return false
  isAtWork = true
  try {
    return await operation('sendRebookingPrompts', { userId }, () => invite(userId, appointments, signal))
  } finally {
    isAtWork = false
  }
}

async function invite(
  userId: string,
  appointments: AppointmentRecord[],
  signal: AbortSignal,
): Promise<boolean> {
  const now = Date.now()
  const sent = await readSent(now)
  const visits = appointments.filter(one => !(one.id in sent) && isEligibleForRebookingPrompt(one, now))
  if (!visits.length) return false
  const settings = await fetchTextSettings(userId)
  if (!settings?.enabled || !settings.rebooking_text) return false

  let hasSent = false
  for (const { id, client } of visits) {
    if (signal.aborted) break
    const body = {
      user_id: userId,
      appointment_id: id,
      client: {
        full_name: withoutStandIn(client.full_name),
        phone: withoutStandIn(client.phone),
        email: client.email ?? '',
      },
    }
    try {
      await operation('sendRebookingPrompt', { userId, appointmentId: id }, () =>
        callMakerApi('/notifications/appointment-rebooking-prompt', { body }),
      )
    } catch {
      continue
    }
    hasSent = true
    sent[id] = now
    await writeEntry(sentEntry, sent)
  }
  return hasSent
}
