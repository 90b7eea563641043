import { queryOptions } from '@tanstack/react-query'
import { countAppointmentRequests } from '@/services/appointments/requests'

/** How many requests wait for her answer. It changes with every confirmation, so each look counts anew. */
export const requestCountQuery = (userId: string) =>
  queryOptions({
    queryKey: ['requestCount', userId],
    queryFn: () => countAppointmentRequests(userId),
    staleTime: 0,
  })
