import { useNavigation } from 'expo-router'
import { useState } from 'react'
import { openPath } from '@/actions/open-path'
import { appointmentQuery } from '@/hooks/data/appointments'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { Button } from './button'

type Props = Pick<Parameters<typeof Button>[0], 'label' | 'kind' | 'style'> & {
  appointmentId: string
  /** Opens the appointment's details as well, instead of only going to its time. */
  opensDetails?: boolean
}

/** Shows an appointment in the schedule. If it is gone or can't be read, she still gets to her schedule. */
export function CalendarButton({ appointmentId, opensDetails = false, ...look }: Props) {
  const userId = useUserId()
  const navigation = useNavigation()
  const [isOpening, setOpening] = useState(false)
  const open = async () => {
    setOpening(true)
    const appointment = await queryClient
      .ensureQueryData(appointmentQuery(userId, appointmentId))
      .catch(() => null)
    setOpening(false)
    if (!navigation.isFocused()) return
    openPath('/main/(tabs)/to-do', {
      params: appointment
        ? {
            focusDate: appointment.date,
            focusTime: appointment.start_time,
            ...(opensDetails && { appointmentId }),
          }
        : undefined,
    })
  }
  return <Button icon="calendar" haptic busy={isOpening} onPress={open} {...look} />
}
