import { queryOptions } from '@tanstack/react-query'
import { fetchFormAnswers } from '@/services/appointments/inbox'

/** What the client answered to the booking form. */
export const formAnswersQuery = (userId: string, appointmentId: string) =>
  queryOptions({
    queryKey: ['formAnswers', userId, appointmentId],
    queryFn: () => fetchFormAnswers(userId, appointmentId),
  })
