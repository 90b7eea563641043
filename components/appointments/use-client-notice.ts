import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { textBalanceQuery, textSettingsQuery } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { type AppointmentClient, noPhone } from '@/services/appointments/appointments'
import { cents } from '@/utils/money'
import { textsLeft } from '@/utils/texts'

/** What the client is told about, and the setting that allows a text about it. */
const settingOf = {
  reschedule: 'appointment_reschedules',
  cancellation: 'appointment_cancellations',
} as const

type NoticeKind = keyof typeof settingOf

/**
 * Whether a client can be told of a change, and whether she shall be. Nothing is judged before the text settings and the
 * balance are known; where they can't be read, the server decides.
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
  const left = balance.isSuccess ? textsLeft(cents(balance.data?.balance ?? 0)) : undefined
  const canText = hasPhone && !isKindOff && left !== 0
  // An empty balance can be filled before she moves it; then there is a warning.
  const isPossible = hasEmail || (kind === 'reschedule' ? !isKindOff : canText)
  return {
    kind,
    hasEmail,
    hasPhone,
    /** Whether all texts are switched off, those about this kind of change, or none. */
    textsOff: isOff ? 'all' : isKindOff ? 'kind' : undefined,
    /** How many texts she can still pay for; undefined while that isn't known. */
    left,
    isJudged: !settings.isPending && !balance.isPending,
    canText,
    isPossible,
    /** How the server is asked to write. */
    method: canText ? (hasEmail ? ('both' as const) : ('text' as const)) : ('email' as const),
    isOn: isWanted && isPossible,
    setWanted,
  }
}

export type ClientNotice = ReturnType<typeof useClientNotice>
