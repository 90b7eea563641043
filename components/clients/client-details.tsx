/*
 * Reads the route's parameters, looks the client up by id and hands ClientSheet whatever is known
 * so far, even a placeholder copy. If the client can't be read, an alert appears whose OK button
 * leaves the sheet.
 */
import { useLocalSearchParams } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { useClient } from '@/hooks/data/clients'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { ClientSheet } from './client-sheet'

/** The sheet about one client. With `editing` as "true" it opens with the form. */
export function ClientDetails() {
  const { clientId, editing } = useLocalSearchParams<{ clientId: string; editing?: string }>()
  const id = Number(clientId)
  const { client, isPlaceholderData, isLoadingError } = useClient(id)
  // `!(id > 0)` also catches NaN, which Number gives for a missing or non-numeric id. `id <= 0` is
  // false for NaN and would let it pass.
  const isUnreadable = isLoadingError || client === null || !(id > 0)
  const leave = useLeave()
  const giveUp = useEffectEvent(() =>
    showAlert('Error', 'Unable to load client.', [{ text: 'OK', onPress: leave }]),
  )
  useEffect(() => {
    if (isUnreadable) giveUp()
  }, [isUnreadable])

  return (
    <ClientSheet
      id={id}
      client={client ?? undefined}
      isLoaded={Boolean(client) && !isPlaceholderData}
      startsEditing={editing === 'true'}
    />
  )
}
