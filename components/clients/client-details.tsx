import { useMutationState, useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { clientChangeKey, clientQuery } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { ClientRecord } from '@/services/clients/clients'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { Loading } from '../ui/states/loading'
import { ClientSheet } from './client-sheet'

/** One client, wherever the sheet is opened. With `editing` as "true" she can write at once. */
export function ClientDetails() {
  const { clientId, editing } = useLocalSearchParams<{ clientId: string; editing?: string }>()
  const userId = useUserId()
  const id = Number(clientId)
  const { data: client, isPlaceholderData, isLoadingError } = useQuery(clientQuery(userId, id))
  const changes = useMutationState({
    filters: { mutationKey: clientChangeKey(userId, id), status: 'pending' },
    select: ({ state }) => state.variables as Partial<ClientRecord>,
  })
  const isUnreadable = isLoadingError || client === null || !(id > 0)
  const leave = useLeave()
  const giveUp = useEffectEvent(() =>
    showAlert('Error', 'Unable to load client.', [{ text: 'OK', onPress: leave }]),
  )
  useEffect(() => {
    if (isUnreadable) giveUp()
  }, [isUnreadable])

  if (client) {
    const shown = changes.reduce<ClientRecord>((one, change) => ({ ...one, ...change }), client)
    return <ClientSheet client={shown} isLoaded={!isPlaceholderData} startsEditing={editing === 'true'} />
  }
  return (
    <SheetScreen leave={{ label: 'Cancel', onPress: leave }}>
      <Loading />
    </SheetScreen>
  )
}
