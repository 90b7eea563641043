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

/** One client, wherever the sheet is opened. With `editing` as "true" she can write at once. */
export function ClientDetails() {
  const { clientId, editing } = useLocalSearchParams<{ clientId: string; editing?: string }>()
  const {
    data: client,
    isPlaceholderData,
    isLoadingError,
  } = useQuery(clientQuery(useUserId(), Number(clientId)))
  const isUnreadable = isLoadingError || client === null || !(Number(clientId) > 0)
  const leave = useLeave()
  const giveUp = useEffectEvent(() => {
    showAlert('Error', 'Unable to load client.')
    leave()
  })
  useEffect(() => {
    if (isUnreadable) giveUp()
  }, [isUnreadable])

  if (client) {
    return <ClientSheet client={client} isLoaded={!isPlaceholderData} startsEditing={editing === 'true'} />
  }
  return (
    <SheetScreen leave={{ label: 'Cancel', onPress: leave }}>
      <Loading />
    </SheetScreen>
  )
}
