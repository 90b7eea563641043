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

/** Clients are invited from a minute to a day after their visit, unless she has blocked them. */
export function isEligibleForRebookingPrompt(appointment: AppointmentRecord, now: number): boolean {
  const { date, status_step, confirmed, client } = appointment
  const hasCome = confirmed && !withoutVisit.includes(status_step?.toLowerCase() ?? '')
  const end = createDateFromParts(date, `0:${minutesOn(date, appointment).end}`).getTime()
  return hasCome && !client.blocked && minuteMs <= now - end && now - end <= dayMs
}

/** The time of each invitation, by the id of its appointment. */
const sentEntry = 'rebookingPromptsSent'

async function readSent(now: number): Promise<Record<string, number>> {
  const stored = await readEntry(sentEntry)
  const times = Object.entries(isRecord(stored) ? stored : {})
  return Object.fromEntries(times.filter((one): one is [string, number] => now - Number(one[1]) <= dayMs))
}

let isAtWork = false

/**
 * Invites clients whose visit ended within the last day to book again, once for each visit. The next call tries again
 * what failed. Returns whether any text may have been sent.
 */
export async function sendRebookingPrompts(
  userId: string,
  appointments: AppointmentRecord[],
  signal: AbortSignal,
): Promise<boolean> {
  if (isAtWork) return false
  isAtWork = true
  try {
    return await operation('processRebookingPrompts', { userId }, () => invite(userId, appointments, signal))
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
      await operation('processRebookingPrompts_request', { userId, appointmentId: id }, () =>
        callMakerApi('/notifications/appointment-rebooking-prompt', { body, statusOnly: true }),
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
