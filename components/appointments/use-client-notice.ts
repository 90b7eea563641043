import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { textBalanceQuery, textSettingsQuery } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { type AppointmentClient, noPhone } from '@/services/appointments/appointments'
import { hasFailed } from '@/utils/failure'
import { cents } from '@/utils/money'
import { whyRefused } from '@/utils/refusal'
import { textsLeft } from '@/utils/texts'

/** The text setting that has to be on for each kind of notice. */
const settingOf = {
  reschedule: 'appointment_reschedules',
  cancellation: 'appointment_cancellations',
} as const

type NoticeKind = keyof typeof settingOf

/**
 * Whether a client can be told about a change, and whether she wants that. `isJudged` stays false until her text
 * settings and balance have loaded. If they can't be read, the server decides.
 */
export function useClientNotice(kind: NoticeKind, client: AppointmentClient) {
  const userId = useUserId()
  const settings = useQuery(textSettingsQuery(userId))
  const balance = useQuery(textBalanceQuery(userId))
  const [isWanted, setWanted] = useState(true)

  const hasEmail = Boolean(client.email)
  const hasPhone = /\d/.test(client.phone) && client.phone !== noPhone
  const isOff = settings.isSuccess && !settings.data?.enabled
  const isKindOff = isOff || settings.data?.[settingOf[kind]] === false
  const held = balance.isSuccess ? textsLeft(cents(balance.data?.balance ?? 0)) : undefined
  // With auto-reload, the server buys more before it sends one.
  const left = held === 0 && balance.data?.auto_reload_enabled ? undefined : held
  const canText = hasPhone && !isKindOff && left !== 0
  // With no texts left she can still ask for a notice of the new time: a warning comes first, so that she can top up.
  const isPossible = hasEmail || (kind === 'reschedule' ? !isKindOff : canText)
  const isOn = isWanted && isPossible
  return {
    kind,
    hasEmail,
    hasPhone,
    /** "all" if she has switched off texts altogether, "kind" if only those about this kind of change. */
    textsOff: isOff ? 'all' : isKindOff ? 'kind' : undefined,
    /** How many texts she can still pay for; undefined while that isn't known. */
    left,
    isJudged: !settings.isPending && !balance.isPending,
    canText,
    isPossible,
    /** How the server should send the message. */
    method: canText ? (hasEmail ? ('both' as const) : ('text' as const)) : ('email' as const),
    isOn,
    setWanted,
  }
}

export type ClientNotice = ReturnType<typeof useClientNotice>

/**
 * What to tell her when asking for the message has failed. Unless the server has refused, it sends what is still due, so
 * she needn't call the client.
 */
export function whyNotTold(error: unknown, failed: string): string {
  const isRefused = hasFailed(error, 'refused') || hasFailed(error, 'gone')
  return isRefused
    ? whyRefused(error, failed)
    : 'The message may not have gone out yet, but the server will try to tell the client.'
}
