import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { clientQuery } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { Loading } from '../ui/loading'
import { SheetScreen } from '../ui/sheet-screen'
import { ClientSheet } from './client-sheet'

/** What opens the details of a client, as text. All but the id is shown until the client is read. */
export type ClientDetailsParams = {
  clientId: string
  fullName: string
  phoneNumber: string
  email: string
  notes: string
  /** "true" opens them for editing. */
  editing?: string
}

/** One client, wherever the sheet is opened. */
export function ClientDetails() {
  const params = useLocalSearchParams()
  const read = (name: keyof ClientDetailsParams) => [params[name]].flat()[0] ?? ''
  const clientId = Number(read('clientId'))

  const { data, isLoadingError } = useQuery(clientQuery(useUserId(), clientId))
  const isUnreadable = isLoadingError || data === null
  const leave = useLeave()
  const giveUp = useEffectEvent(() => {
    showAlert('Error', 'Unable to load client.')
    leave()
  })
  useEffect(() => {
    if (isUnreadable) giveUp()
  }, [isUnreadable])

  const startsEditing = read('editing') === 'true'
  if (!clientId || (startsEditing && !data)) {
    return (
      <SheetScreen leave={{ label: 'Cancel', onPress: leave }}>
        <Loading />
      </SheetScreen>
    )
  }
  return (
    <ClientSheet
      startsEditing={startsEditing}
      isLoaded={Boolean(data)}
      client={{
        id: clientId,
        name: data?.link?.full_name ?? read('fullName'),
        notes: data?.link?.notes ?? read('notes'),
        phone: (data ? data.phone_number : read('phoneNumber')) ?? '',
        email: (data ? data.link?.email || data.email : read('email')) ?? '',
        isBlocked: data?.link?.blocked ?? false,
      }}
    />
  )
}
